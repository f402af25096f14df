/*
 * Turns an animation definition into the motion of one RectNode. Start and end are packed into two
 * poses, a tween runs from one to the other, and its updates go through Apply, which touches only
 * the properties whose flags are on. SetInitialState uses the same poses and the same Apply, so it
 * sets the pose from which Play tweens in that direction.
 */
#include "ui/UiAnimation.h"

#include "utils/Tween.h"

namespace Zelbrook::Vtui::inline Definitions {

using namespace Engine;

namespace {

using Pose = std::tuple<float, Vec2, Vec2, float>;  // progress, scale, pivot, opacity

float OpacityOf(const Pose& pose) {
  return std::get<3>(pose);
}

std::pair<Pose, Pose> StartAndEndPose(const UiAnimation& animation, bool backwards) {
  std::pair ends(Pose(0, animation.StartScale, animation.StartPivot, animation.StartAlpha),
                 Pose(1, animation.EndScale, animation.EndPivot, animation.EndAlpha));
  // Progress is swapped too and then runs from 1 to 0, so the rotation curve is also played in
  // reverse.
  if (backwards) std::swap(ends.first, ends.second);
  return ends;
}

void Apply(const UiAnimation& animation, RectNode& object, const Pose& pose) {
  const auto& [progress, scale, pivot, opacity] = pose;
  if (animation.Scale) object.SetScale(scale);
  if (animation.Pivot) object.SetPivot(pivot);
  if (animation.CanvasGroupFade) object.SetOpacity(opacity);
  if (animation.RotateZ) object.SetTurn(animation.RotationCurve.Evaluate(progress));
}

// Takes a copy of the animation, because the definitions can be reloaded while it plays.
Routine PlayCopy(UiAnimation animation, Ref<RectNode> object, bool backwards,
                 std::function<void()> onComplete) {
  if (!object) co_return;
  const auto [startPose, endPose] = StartAndEndPose(animation, backwards);
  // Without this, the object would keep its old opacity during the delay. Scale, pivot and
  // rotation stay untouched until the tween updates them.
  if (animation.CanvasGroupFade) object->SetOpacity(OpacityOf(startPose));
  co_await Seconds{animation.Delay};
  // The animation is this coroutine's own parameter, but the object can be destroyed between two
  // updates, so each one tests it.
  const auto update = [&animation, object](float progress, Vec2 scale, Vec2 pivot, float opacity) {
    if (object) Apply(animation, *object, {progress, scale, pivot, opacity});
  };
  const Curve ease = animation.UseEasing ? Curve(animation.Ease) : Curve(animation.Curve);
  co_await Utils::Tween::Start(animation.Duration, startPose, endPose, update, {}, ease);
  if (object && onComplete) onComplete();
}

}  // namespace

Routine UiAnimation::Play(Ref<RectNode> object, bool backwards, std::function<void()> onComplete) const {
  return PlayCopy(*this, std::move(object), backwards, std::move(onComplete));
}

void UiAnimation::SetInitialState(RectNode& object, bool backwards) const {
  Apply(*this, object, StartAndEndPose(*this, backwards).first);
}

}  // namespace Zelbrook::Vtui::inline Definitions
