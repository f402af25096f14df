#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "museum/world/streaming/SpritesheetUiImage.h"

namespace Vantorel::Museum {

// One of the pictures in a UiObjectChoiceDialog.
class UiPlacementChoicePanelController : public Engine::Widget {
 public:
  Engine::Ref<Engine::Graphic> HighlightSprite;
  Engine::Ref<SpritesheetUiImage> Image;
  Engine::Ref<Engine::Node> LockOverlay, PriceTag;
  Engine::Ref<Engine::Text> PriceText;
  FIELDS(HighlightSprite, Image, LockOverlay, PriceTag, PriceText)
  METHODS(SelectChoice)

  Engine::Event<> Selected;

  // Shows a picture of the furniture. If it is a reward that the player has won but not seen yet, it is
  // selected automatically in the next frame.
  void Setup(int index, const ModelDefinition& furniture);
  // Shows the price in coins on the card, or nothing if it is 0.
  void SetPrice(int price);
  void SelectChoice() { Selected.Raise(); }
  void SetHighlighted(bool isPanelHighlighted);
  // True if the furniture is a quest's reward that the player hasn't won yet.
  bool IsLocked() const { return locked_; }

 private:
  void ShowPicture(int index, const ModelDefinition& furniture);
  void SelectRewardIfUnseenByPlayer(ModelId furnitureReward);
  Engine::Routine SelectThisPanelInNextFrame();

  bool locked_ = false;
  Engine::Motion highlighting_;
};

}  // namespace Vantorel::Museum
