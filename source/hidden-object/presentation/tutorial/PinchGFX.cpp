/*
 * Shows a zoom gesture with two arrows that swing without end and a picture that bounces at each
 * touch. showGesture always starts from Stop, so no old swing keeps running beside a new one.
 */
#include "hidden-object/presentation/tutorial/PinchGFX.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr Vec2 kAreaBelowHeader{1, 0.91f};

Motion MoveBackAndForth(RectNode& arrow, float distance) {
  arrow.SetPosition({0, 0});
  return MoveTo(arrow, {0, distance}, 0.6).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
}

}  // namespace

void PinchGFX::setPos2Obj(const RectNode& sceneItem) {
  // Half the widget's size is kept free at each edge. On a screen 1000 wide with a half width of
  // 50, x is at most 950, which becomes 0.95.
  const Rect item = sceneItem.ScreenRect();
  const Vec2 screen = Self().ParentRect()->ScreenRect().Size(), half = Self().ScreenRect().Size() / 2.f;
  SetPosition(
      glm::clamp(Vec2(item.Right() + half.x, item.Centre().y), half, screen * kAreaBelowHeader - half) /
      screen);
}

void PinchGFX::showGesture(Gesture gesture) {
  constexpr float kMoveDistance = 20;
  Stop();
  Self().SetActive(true);
  // At 1 the arrows point towards each other, at -1 apart.
  const float direction = gesture == Gesture::PINCH_IN ? 1 : -1;
  upArrow->SetScale({1, direction});
  downArrow->SetScale({1, -direction});
  upTween_ = MoveBackAndForth(*upArrow, kMoveDistance);
  downTween_ = MoveBackAndForth(*downArrow, -kMoveDistance);
}

void PinchGFX::OnFrame() {
  if (!World::Current().Get<Input>().Primary().wentDown) return;
  // Finishing the old bounce first keeps quick touches from adding up their scales.
  bounce_.Complete();
  bounce_ = PunchScale(Self(), 0.3f, 0.6, 2, 0.3f);
}

void PinchGFX::Stop() {
  upTween_.Kill();
  downTween_.Kill();
  Self().SetActive(false);
}

}  // namespace HiddenObject
