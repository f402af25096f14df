/*
 * Slides a tip up while it fades in, and reverses both after tipDuration.
 */
#include "hidden-object/presentation/popups/Tip.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void Tip::OnStart() {
  body_txt->SetText(tip_str);
  const float height = Self().Size().y;
  // With a height of 100, the tip moves from y = -50 to 80.
  const Vec2 below{0, -0.5f * height};
  FadeTo(Self(), 1, tranSpeed);
  MoveTo(Self(), {0, 0.8f * height}, tranSpeed).From(below);
  FadeTo(Self(), 0, 0.6 * tranSpeed).Delay(tipDuration);
  MoveTo(Self(), below, 0.6 * tranSpeed).Delay(tipDuration);
}

}  // namespace HiddenObject
