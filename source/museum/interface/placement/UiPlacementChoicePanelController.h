#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "museum/world/streaming/SpritesheetUiImage.h"

namespace Vantorel::Museum {

// One picture in the row of a choice dialog.
class UiPlacementChoicePanelController : public Engine::Widget {
 public:
  Engine::Ref<Engine::Graphic> HighlightSprite;
  Engine::Ref<SpritesheetUiImage> Image;
  Engine::Ref<Engine::Node> LockOverlay, PriceTag;
  Engine::Ref<Engine::Text> PriceText;
  FIELDS(HighlightSprite, Image, LockOverlay, PriceTag, PriceText)
  METHODS(SelectChoice)

  Engine::Event<> Selected;

  // A prize that the player has not seen yet selects itself in the next frame.
  void Setup(int index, const ModelDefinition& choiceModel);
  // Shows the price in coins on the card, or nothing if it is 0.
  void SetPrice(int price);
  void SelectChoice() { Selected.Raise(); }
  void SetHighlighted(bool highlight);
  // A prize that has not been won.
  bool IsLocked() const { return locked_; }

 private:
  Engine::Routine SelectSoon();

  bool locked_ = false;
  Engine::Motion highlighting_;
};

}  // namespace Vantorel::Museum
