#include "hidden-object/presentation/tutorial/PinchGFX.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr Vec2 kBelowHeader{1, 0.91f};

Motion Bob(RectNode& arrow, float distance) {
  arrow.SetPosition({0, 0});
  return MoveTo(arrow, {0, distance}, 0.6).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
}

}  // namespace

void PinchGFX::setPos2Obj(const RectNode& sceneItem) {
  const Rect item = sceneItem.ScreenRect();
  const Vec2 screen = Self().ParentRect()->ScreenRect().Size(), half = Self().ScreenRect().Size() / 2.f;
  SetPlace(glm::clamp(Vec2(item.Right() + half.x, item.Centre().y), half, screen * kBelowHeader - half) /
           screen);
}

void PinchGFX::showGesture(Gesture gesture) {
  constexpr float kBob = 20;
  Stop();
  Self().SetActive(true);
  const float inwards = gesture == Gesture::PINCH_IN ? 1 : -1;
  upArrow->SetScale({1, inwards});
  downArrow->SetScale({1, -inwards});
  upTween_ = Bob(*upArrow, kBob);
  downTween_ = Bob(*downArrow, -kBob);
}

void PinchGFX::OnFrame() {
  if (!World::Current().Get<Input>().Primary().wentDown) return;
  stress_.Complete();
  stress_ = PunchScale(Self(), 0.3f, 0.6, 2, 0.3f);
}

void PinchGFX::Stop() {
  upTween_.Kill();
  downTween_.Kill();
  Self().SetActive(false);
}

}  // namespace HiddenObject
