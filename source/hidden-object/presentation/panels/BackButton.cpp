/*
 * Moves the button in from the left while fading it in.
 */
#include "hidden-object/presentation/panels/BackButton.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void BackButton::OnStart() {
  const Vec2 rest = Self().Position();
  // With a resting x of 60, the button starts at -60, at the same height.
  MoveTo(Self(), rest, 0.4).From({-rest.x, rest.y}).Delay(1.2).Eased(Ease::BackEaseOut);
  FadeTo(Self(), 1, 0.4).Delay(1.2);
}

}  // namespace HiddenObject
