#include "hidden-object/level/scene/NightModeMask.h"

#include "engine/scene/World.h"
#include "hidden-object/level/scene/SceneZoomView.h"

namespace HiddenObject {

using namespace Engine;

void NightModeMask::OnFrame() {
  const Pointer& finger = Self().GetWorld().Get<Input>().Primary();
  if (!finger.isDown && !finger.wentDown) return;
  if (game.IsLevelPaused() || !Self().ContainsScreenPoint(finger.pressedAt)) return;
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
  quads.push_back(Quad::Of(lit, uv, color));

  const Rect below{all.x, all.y, all.width, lit.y - all.y};
  const Rect above{all.x, lit.Top(), all.width, all.Top() - lit.Top()};
  const Rect left{all.x, lit.y, lit.x - all.x, lit.height};
  const Rect right{lit.Right(), lit.y, all.Right() - lit.Right(), lit.height};
  const Rect darkCornerUv{uv.x, uv.y, 0, 0};
  for (const Rect& dark : {below, above, left, right}) quads.push_back(Quad::Of(dark, darkCornerUv, color));
}

}  // namespace HiddenObject
