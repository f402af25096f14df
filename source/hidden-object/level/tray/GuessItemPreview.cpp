#include "hidden-object/level/tray/GuessItemPreview.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/level/rules/LevelLayout.h"

namespace HiddenObject {

using namespace Engine;

void GuessItemPreview::Show(Vec2 onScreen, const RawImage& slotPicture, bool asShadow) {
  const Vec2 proportions = slotPicture.Self().Size();
  const Vec2 size = glm::round(proportions * ScaleToFit(proportions, box));
  img->SetTexture(slotPicture.texture);
  img->SetUv(slotPicture.uv);
  img->SetColor(asShadow ? Color{0, 0, 0, 0.85f} : Color{});
  img->Self().SetSize(size);

  Self().SetActive(true);
  Self().MoveToEnd();
  Self().SetSize(size + 2.f * margin);
  const RectNode& layer = *Self().ParentRect();
  const float maxOffset = (layer.Size().x - Self().Size().x) / 2;
  Self().SetPosition({std::clamp(layer.FromScreen(onScreen).x, -maxOffset, maxOffset), Self().Position().y});
  ScaleTo(Self(), 1.f, 0.15).From(0.6f).Eased(Ease::BackEaseOut);
}

}  // namespace HiddenObject
