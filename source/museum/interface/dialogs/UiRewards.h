#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "museum/data/content/TaskRecords.h"
#include "museum/interface/dialogs/Dialog.h"

namespace Vantorel::Museum {

// A picture with a label.
class UiImageTextPair : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> image;
  Engine::Ref<Engine::Text> label;
  FIELDS(image, label)

  void Init(Engine::SpriteRef sprite, const std::string& text);
  void Show(const RewardDefinition& reward);
};

// Rotates two pictures of light rays in opposite directions.
class UI_RaysGFX : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> shineGFX, shineGFX2;
  FIELDS(shineGFX, shineGFX2)

 private:
  void OnCreate() override;
};

// Shows rewards and adds them to the player's balances, unless the code that opens the screen has already
// added them. The rewards are passed as a RewardsIntent when the screen is opened.
class UiRewards : public Dialog {
 public:
  Engine::Ref<Engine::RectNode> contentParent;
  std::shared_ptr<const Engine::Template> rewardPrefab;
  bool timed = false;   // closes after closeTime, or earlier if the player touches the screen
  float closeTime = 0;  // in seconds
  FIELDS_OF(UiElementInstance, contentParent, rewardPrefab, timed, closeTime)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnFrame() override;
};

}  // namespace Vantorel::Museum
