#include "museum/interface/launch/IntroAnimationController.h"

#include "engine/canvas/CanvasMotions.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kDrawBackSeconds = 0.6, kDoorSeconds = 0.6, kWalkSeconds = 1.2, kFadeSeconds = 0.3;
constexpr float kScaleAtTheDoors = 5;
constexpr Vec2 kOpenDoor{0.45f, 1};

}  // namespace

Routine IntroAnimationController::TransitionToMainMenu() {
  co_await ScaleTo(*Building, 1.f, kDrawBackSeconds).Eased(Ease::QuadEaseInOut);
}

Routine IntroAnimationController::TransitionToGame() {
  OpenDoors();
  FadeTo(*Title, 0, kFadeSeconds);
  ScaleTo(*Building, kScaleAtTheDoors, kWalkSeconds).Eased(Ease::CubicEaseIn);
  co_await FadeTo(Self(), 0, kFadeSeconds).Delay(kWalkSeconds - kFadeSeconds).Eased(Ease::QuadEaseInOut);
}

void IntroAnimationController::OpenDoors() {
  for (RectNode* door : {LeftDoor.Get(), RightDoor.Get()}) ScaleTo(*door, kOpenDoor, kDoorSeconds);
}

}  // namespace Vantorel::Museum
