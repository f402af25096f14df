/*
 * Copies the picture from a tray slot, enlarges it to fit the box and pops it up over the slot.
 * The preview is resized before it is placed, because its width determines how far it may move
 * sideways.
 */
#include "hidden-object/level/tray/GuessItemPreview.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/level/rules/LevelLayout.h"

namespace HiddenObject {

using namespace Engine;

void GuessItemPreview::Show(Vec2 slotScreenPosition, const RawImage& slotPicture, bool asShadow) {
  const Vec2 sizeInSlot = slotPicture.Self().Size(), maxSize = box;
  const Vec2 enlargedSize = glm::round(sizeInSlot * ScaleToFit(sizeInSlot, maxSize));
  SetPicture(slotPicture, enlargedSize, asShadow);
  Self().SetActive(true);
  Self().MoveInFrontOfSiblings();
  Self().SetSize(enlargedSize + 2.f * margin);
  PlaceAboveTraySlot(slotScreenPosition);
  ScaleTo(Self(), 1.f, 0.15).From(0.6f).Eased(Ease::BackEaseOut);
}

void GuessItemPreview::SetPicture(const RawImage& slotPicture, Vec2 size, bool asShadow) {
  img->SetTexture(slotPicture.texture);
  img->SetUv(slotPicture.uv);
  constexpr Color kShadow{0, 0, 0, 0.85f}, kNormalColors{};
  // Black colour hides the details of the picture and leaves only its outline.
  img->SetColor(asShadow ? kShadow : kNormalColors);
  img->Self().SetSize(size);
}

void GuessItemPreview::PlaceAboveTraySlot(Vec2 slotScreenPosition) {
  const RectNode& layer = *Self().ParentRect();
  const float maxX = (layer.Size().x - Self().Size().x) / 2;
  const float slotX = layer.FromScreen(slotScreenPosition).x;
  // Keeps the preview inside the layer, whose x is 0 in the middle. With a layer 1000 wide and a
  // preview 500 wide, a slot at -400 gives -250.
  const float x = std::clamp(slotX, -maxX, maxX);
  Self().SetPosition({x, Self().Position().y});
}

}  // namespace HiddenObject
