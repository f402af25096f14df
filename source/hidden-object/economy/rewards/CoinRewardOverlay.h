#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "ui/UiElementInstance.h"

namespace HiddenObject {

// The screen "CoinRewardOverlay". For a moment, it shows how many coins the player has received. The number
// is passed as a text when the screen is opened.
class CoinRewardOverlay : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Text> amount_txt;
  int amount = 100;
  FIELDS_OF(UiElementInstance, amount_txt, amount)

  void setAmount(int newAmount) { amount_txt->SetText(std::to_string(newAmount)); }

 private:
  void OnOpenAnimationBegin() override { setAmount(amount); }
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnOpenAnimationComplete() override;
  void OnCloseAnimationBegin() override { closing_.Kill(); }

  Engine::Motion closing_;
};

}  // namespace HiddenObject
