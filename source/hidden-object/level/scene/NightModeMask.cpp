#include "hidden-object/level/scene/NightModeMask.h"

#include "engine/scene/World.h"
#include "hidden-object/level/scene/SceneZoomView.h"

namespace HiddenObject {

using namespace Engine;

void NightModeMask::OnFrame() {
  const Pointer& finger = Self().GetWorld().Get<Input>().Primary();
  if (!finger.isDown && !finger.wentDown) return;
  if (game.IsHeldStill() || !Self().ContainsScreenPoint(finger.pressedAt)) return;
  const auto* zoom = Self().GetInParents<SceneZoomView>();
  if (!movesWhileZoomed && zoom && zoom->IsZoomed()) return;
  const Rect all = Self().LocalRect();
  const Vec2 newPosition =
      glm::clamp(Self().FromScreen(finger.position), {all.x, all.y}, Vec2{all.Right(), all.Top()});
  if (std::exchange(lightPosition_, newPosition) != newPosition) MarkChanged();
}

void NightModeMask::BuildQuads(QuadList& quads) {
  const Rect all = Self().LocalRect().Grown(lightSize);
  const Rect lit = Rect{lightPosition_.x, lightPosition_.y, 0, 0}.Grown(lightSize / 2);
  // Leave out the outermost pixels of the sprite, where neighbouring sprites of the same texture could be
  // visible.
  const Rect uv = sprite->Uv().Grown(-sprite->Uv().width * 0.02f);
  const Rect dark{uv.x, uv.y, 0, 0};
  quads.push_back(Quad::Of(lit, uv, color));
  quads.push_back(Quad::Of({all.x, all.y, all.width, lit.y - all.y}, dark, color));
  quads.push_back(Quad::Of({all.x, lit.Top(), all.width, all.Top() - lit.Top()}, dark, color));
  quads.push_back(Quad::Of({all.x, lit.y, lit.x - all.x, lit.height}, dark, color));
  quads.push_back(Quad::Of({lit.Right(), lit.y, all.Right() - lit.Right(), lit.height}, dark, color));
}

}  // namespace HiddenObject
