/*
 * Reuses a single text for all wrong taps: each call moves it to the tap, restarts both
 * animations, and the end of the fade hides it again.
 */
#include "hidden-object/level/hud/TimeFlyUp.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/level/hud/FlyUpPosition.h"
#include "hidden-object/level/hud/TimeDisplay.h"

namespace HiddenObject {

using namespace Engine;

void TimeFlyUp::Show(Vec2 screenPositionOfWrongTap) {
  Self().SetActive(true);
  const float textWidth = Self().Size().x;
  constexpr double kMarginPerTextWidth = 0.05;
  PlaceBetweenSideEdges(Self(), screenPositionOfWrongTap, textWidth, kMarginPerTextWidth);
  penaltyVal_txt->SetText(fmt::format("+{}", TimeDisplay::Instance()->getTimePenalty()));

  move_.Kill();
  // If the old fade went on, its end would hide the text in the middle of the new display.
  fade_.Kill();
  const float distanceToRise = 0.09f * Self().ParentRect()->LocalRect().height;
  move_ = MoveBy(Self(), {0, distanceToRise}, DURATION);
  fade_ =
      FadeTo(Self(), 0, DURATION).From(1).Eased(Ease::QuadEaseIn).OnEnd([this] { Self().SetActive(false); });
}

}  // namespace HiddenObject
