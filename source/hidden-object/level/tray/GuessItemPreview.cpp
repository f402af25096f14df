#include "hidden-object/level/tray/GuessItemPreview.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/level/rules/LevelLayout.h"

namespace HiddenObject {

using namespace Engine;

void GuessItemPreview::Show(Vec2 slotScreenPosition, const RawImage& slotPicture, bool asShadow) {
  const Vec2 sizeInSlot = slotPicture.Self().Size();
  const Vec2 enlargedSize = glm::round(sizeInSlot * ScaleToFit(sizeInSlot, box));
  img->SetTexture(slotPicture.texture);
  img->SetUv(slotPicture.uv);
  constexpr Color kShadow{0, 0, 0, 0.85f}, kNormalColors{};
  img->SetColor(asShadow ? kShadow : kNormalColors);
  img->Self().SetSize(enlargedSize);

  Self().SetActive(true);
  Self().MoveToEnd();
  Self().SetSize(enlargedSize + 2.f * margin);
  const RectNode& layer = *Self().ParentRect();
  const float maxX = (layer.Size().x - Self().Size().x) / 2;
  const float slotX = layer.FromScreen(slotScreenPosition).x;
  Self().SetPosition({std::clamp(slotX, -maxX, maxX), Self().Position().y});
  ScaleTo(Self(), 1.f, 0.15).From(0.6f).Eased(Ease::BackEaseOut);
}

}  // namespace HiddenObject
