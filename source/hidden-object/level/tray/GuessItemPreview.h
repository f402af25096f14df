#pragma once

#include "engine/canvas/RawImage.h"

namespace HiddenObject {

// An enlarged picture of an item in the tray. It is visible above the item's slot during a long press on the
// slot.
class GuessItemPreview : public Engine::Widget {
 public:
  Engine::Ref<Engine::RawImage> img;
  Engine::Vec2 box{400, 300}, margin{50, 50};
  FIELDS(img, box, margin)

  void Show(Engine::Vec2 slotScreenPosition, const Engine::RawImage& slotPicture, bool asShadow);
  void Hide() { Self().SetActive(false); }

 private:
  void SetPicture(const Engine::RawImage& slotPicture, Engine::Vec2 size, bool asShadow);
  void PlaceAboveTraySlot(Engine::Vec2 slotScreenPosition);
};

}  // namespace HiddenObject
