#include "museum/world/AtExit.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "utils/CameraExtensions.h"
#include "utils/CoroutineDirector.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

Routine SimpleCameraMovement::TweenTo(Vec3 pos, float tweenTime) {
  return TweenTarget(this, PositionToCameraTarget(pos), std::nullopt, tweenTime);
}

Routine SimpleCameraMovement::TweenZoomTo(Vec3 pos, float zoomLevel, float tweenTime) {
  return TweenZoomSizeTo(pos, GetZoom(zoomLevel), tweenTime, false);
}

Routine SimpleCameraMovement::TweenZoomSizeTo(Vec3 pos, float cameraSize, float tweenTime,
                                              bool respectCameraZoomExtents) {
  if (respectCameraZoomExtents) cameraSize = std::max(std::min(cameraSize, MinZoomLevel), MaxZoomLevel);
  return TweenTarget(this, PositionToCameraTarget(pos), cameraSize, tweenTime);
}

Routine SimpleCameraMovement::TweenZoomLevel(float zoomLevel, float tweenTime) {
  return TweenZoom(GetZoom(zoomLevel), tweenTime);
}

Routine SimpleCameraMovement::TweenZoom(float cameraSize, float duration) {
  return TweenTarget(this, std::nullopt, cameraSize, duration);
}

Routine SimpleCameraMovement::TweenToEncapsulateBounds(Box bounds, float tweenTime,
                                                       bool respectCameraZoomExtents) {
  constexpr float kPointSized = 0.001f, kRoomAroundPoint = 2;
  if (const Vec3 extents = bounds.Size() / 2.f; glm::dot(extents, extents) < kPointSized)
    bounds = {bounds.min - kRoomAroundPoint, bounds.max + kRoomAroundPoint};
  return TweenZoomSizeTo(bounds.Centre(), CameraExtensions::BoundsToOrthographicSize(*Cam, bounds), tweenTime,
                         respectCameraZoomExtents);
}

Routine SimpleCameraMovement::TweenToEncapsulatePoints(std::span<const Vec3> points, float pointRadius,
                                                       float tweenTime, bool respectCameraZoomExtents) {
  constexpr float kSmallestSize = 1, kSizeAroundNothing = 10;
  Vec3 centre{0};
  const float size = CameraExtensions::PointCollectionToOrthographicSize(*Cam, points, centre, pointRadius);
  return TweenZoomSizeTo(centre, size < kSmallestSize ? kSizeAroundNothing : size, tweenTime,
                         respectCameraZoomExtents);
}

Routine SimpleCameraMovement::FollowPath(Path path, float duration, float approach) {
  return Travel(this, std::move(path), duration, approach);
}

// If a level starts while the player chooses furniture, the choice ends after the museum has been hidden, and
// moves the camera back. A component can't start routines while it is inactive, so the CoroutineDirector runs
// this movement.
void SimpleCameraMovement::Begin(Routine tween) {
  if (IsActiveAndEnabled()) {
    StartRoutine(std::move(tween));
  } else {
    CoroutineDirector::StartCoroutine(std::move(tween));
  }
}

void SimpleCameraMovement::BeginTweenTo(Vec3 pos, float tweenTime) {
  Begin(TweenTo(pos, tweenTime));
}

void SimpleCameraMovement::BeginTweenZoomTo(Vec3 pos, float zoomLevel, float tweenTime) {
  Begin(TweenZoomTo(pos, zoomLevel, tweenTime));
}

void SimpleCameraMovement::BeginTweenToEncapsulateBounds(const Box& bounds, float tweenTime,
                                                         bool respectCameraZoomExtents) {
  Begin(TweenToEncapsulateBounds(bounds, tweenTime, respectCameraZoomExtents));
}

void SimpleCameraMovement::RestoreStateTween(const CameraState& state, float duration) {
  Begin(TweenTarget(this, state.CameraPosition, state.CameraSize, duration));
}

Routine SimpleCameraMovement::TweenTarget(CameraRef camera, std::optional<Vec3> position,
                                          std::optional<float> size, float seconds) {
  if (!camera) co_return;
  ++camera->tweens_;
  const AtExit unlock([&] {
    if (camera) --camera->tweens_;
  });
  const CameraState from = camera->target_;
  const int moveId = position ? ++camera->youngestMove_ : 0, zoomId = size ? ++camera->youngestZoom_ : 0;
  const auto move = [&](float share) {
    if (camera && position && moveId == camera->youngestMove_)
      camera->target_.CameraPosition = Mix(from.CameraPosition, *position, share);
    if (camera && size && zoomId == camera->youngestZoom_)
      camera->target_.CameraSize = Mix(from.CameraSize, *size, share);
  };
  co_await Tween::Start(seconds, move, {}, camera->TweenCurve);
}

Routine SimpleCameraMovement::Travel(CameraRef camera, Path path, float seconds, float approach) {
  if (!camera) co_return;
  const bool wasLocked = std::exchange(camera->SequenceLocked, true);
  const AtExit unlock([&] {
    if (camera && !wasLocked) camera->SequenceLocked = false;
  });
  const int moveId = ++camera->youngestMove_;
  const auto leads = [&] { return camera && moveId == camera->youngestMove_; };
  const Vec3 from = camera->target_.CameraPosition,
             start = PositionToCameraTarget(path.GetPointAtFraction(0));
  const auto glide = [&](float share) {
    if (leads()) camera->target_.CameraPosition = Mix(from, start, share);
  };
  if (approach > 0) co_await Tween::Start(approach, glide, {}, camera->TweenCurve);
  const auto move = [&](float share) {
    if (leads()) camera->target_.CameraPosition = PositionToCameraTarget(path.GetPointAtFraction(share));
  };
  if (leads()) co_await Tween::Start(seconds, move);
}

}  // namespace Vantorel::Museum
