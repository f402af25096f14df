/*
 * Animates the museum's front with two routines, one that brings the building to its normal size
 * and one that zooms into it while it fades out.
 */
#include "museum/interface/launch/IntroAnimationController.h"

#include "engine/canvas/CanvasMotions.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kZoomOutSeconds = 0.6, kDoorSeconds = 0.6, kZoomInSeconds = 1.2, kFadeSeconds = 0.3;
constexpr float kScaleAtDoors = 5;
constexpr Vec2 kOpenDoorScale{0.45f, 1};

}  // namespace

Routine IntroAnimationController::TransitionToMainMenu() {
  co_await ScaleTo(*Building, 1.f, kZoomOutSeconds).Eased(Ease::QuadEaseInOut);
}

Routine IntroAnimationController::TransitionToGame() {
  OpenDoors();
  // This fade, the doors and the zoom run side by side; only the last fade is awaited.
  FadeTo(*Title, 0, kFadeSeconds);
  ScaleTo(*Building, kScaleAtDoors, kZoomInSeconds).Eased(Ease::CubicEaseIn);
  // Starts after 1.2 - 0.3 = 0.9 seconds, so the fade and the zoom end together.
  co_await FadeTo(Self(), 0, kFadeSeconds).Delay(kZoomInSeconds - kFadeSeconds).Eased(Ease::QuadEaseInOut);
}

void IntroAnimationController::OpenDoors() {
  for (RectNode* door : {LeftDoor.Get(), RightDoor.Get()}) ScaleTo(*door, kOpenDoorScale, kDoorSeconds);
}

}  // namespace Vantorel::Museum
