/*
 * Moves a light through a dark rectangle and draws the result as five quads. OnFrame() stores the
 * light's position and asks for a redraw only when it has changed; BuildQuads() then puts the
 * sprite there and surrounds it with four dark strips.
 */
#include "hidden-object/level/scene/NightModeMask.h"

#include "engine/scene/World.h"
#include "hidden-object/level/scene/SceneZoomView.h"

namespace HiddenObject {

using namespace Engine;

void NightModeMask::OnFrame() {
  const Pointer& finger = Self().GetWorld().Get<Input>().Primary();
  if (!finger.isDown && !finger.wentDown) return;
  // What counts is where the finger was put down, so a drag that begins outside the mask doesn't
  // move the light.
  if (gameState.IsLevelPaused() || !Self().ContainsScreenPoint(finger.pressedAt)) return;
  const auto* zoom = Self().GetInParents<SceneZoomView>();
  if (!movesWhileZoomed && zoom && zoom->IsZoomed()) return;
  const Rect all = Self().LocalRect();
  const Vec2 newPosition =
      glm::clamp(Self().FromScreen(finger.position), {all.x, all.y}, Vec2{all.Right(), all.Top()});
  if (std::exchange(lightPosition_, newPosition) != newPosition) MarkChanged();
}

void NightModeMask::BuildQuads(QuadList& quads) {
  // The light's centre can reach the edge of the rectangle. With a lightSize of 600, the light
  // then extends 300 beyond the edge and the dark area 600, so the strip on that side keeps a
  // positive width.
  const Rect darkArea = Self().LocalRect().Grown(lightSize);
  const Rect lightArea = Rect{lightPosition_.x, lightPosition_.y, 0, 0}.Grown(lightSize / 2);
  // Neighbouring sprites of the same texture could be visible in the outermost pixels.
  const Rect uvWithoutOutermostPixels = sprite->Uv().Grown(-sprite->Uv().width * 0.02f);
  quads.push_back(Quad::Of(lightArea, uvWithoutOutermostPixels, color));
  const Rect below{darkArea.x, darkArea.y, darkArea.width, lightArea.y - darkArea.y};
  const Rect above{darkArea.x, lightArea.Top(), darkArea.width, darkArea.Top() - lightArea.Top()};
  const Rect left{darkArea.x, lightArea.y, lightArea.x - darkArea.x, lightArea.height};
  const Rect right{lightArea.Right(), lightArea.y, darkArea.Right() - lightArea.Right(), lightArea.height};
  const Rect darkCornerUv{uvWithoutOutermostPixels.x, uvWithoutOutermostPixels.y, 0, 0};
  for (const Rect& darkPart : {below, above, left, right})
    quads.push_back(Quad::Of(darkPart, darkCornerUv, color));
}

}  // namespace HiddenObject
