/*
 * The tweens change only targetState_, the state that the camera is meant to reach. The public
 * variants convert their arguments to a position, a size or both, and pass them to TweenTarget,
 * while FollowPath uses MoveAlongPath. Each movement takes a number from latestMoveId_ and each
 * zoom one from latestZoomId_. A routine writes its value only while its number is the latest, so
 * a newer tween takes over without having to stop the older one.
 */
#include "museum/world/ScopeExit.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "utils/CameraExtensions.h"
#include "utils/CoroutineDirector.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

Routine SimpleCameraMovement::TweenTo(Vec3 pointToLookAt, float seconds) {
  return TweenTarget(this, PositionToCameraTarget(pointToLookAt), std::nullopt, seconds);
}

Routine SimpleCameraMovement::TweenZoomTo(Vec3 pointToLookAt, float zoomLevel, float seconds) {
  return TweenZoomSizeTo(pointToLookAt, GetZoom(zoomLevel), seconds, false);
}

Routine SimpleCameraMovement::TweenZoomSizeTo(Vec3 pointToLookAt, float cameraSize, float seconds,
                                              bool respectCameraZoomExtents) {
  // These limits are camera sizes, and a large size means a wide view. MinZoomLevel is therefore
  // the upper limit and MaxZoomLevel the lower one.
  if (respectCameraZoomExtents) cameraSize = std::max(std::min(cameraSize, MinZoomLevel), MaxZoomLevel);
  return TweenTarget(this, PositionToCameraTarget(pointToLookAt), cameraSize, seconds);
}

Routine SimpleCameraMovement::TweenZoomLevel(float zoomLevel, float seconds) {
  return TweenZoom(GetZoom(zoomLevel), seconds);
}

Routine SimpleCameraMovement::TweenZoom(float cameraSize, float duration) {
  // Without a position, a movement that is already running continues during the zoom.
  return TweenTarget(this, std::nullopt, cameraSize, duration);
}

Routine SimpleCameraMovement::TweenToEncapsulateBounds(Box bounds, float seconds,
                                                       bool respectCameraZoomExtents) {
  constexpr float kMaxPointSize = 0.001f, kPointMargin = 2;
  // The squared length of the half size is compared. A box of almost no size, such as a single
  // point, would give an extreme zoom, so it grows by 2 units on each side.
  if (const Vec3 extents = bounds.Size() / 2.f; glm::dot(extents, extents) < kMaxPointSize)
    bounds = {bounds.min - kPointMargin, bounds.max + kPointMargin};
  return TweenZoomSizeTo(bounds.Centre(), CameraExtensions::BoundsToOrthographicSize(*Cam, bounds), seconds,
                         respectCameraZoomExtents);
}

Routine SimpleCameraMovement::TweenToEncapsulatePoints(std::span<const Vec3> points, float pointRadius,
                                                       float seconds, bool respectCameraZoomExtents) {
  constexpr float kSmallestSize = 1, kSizeAroundNothing = 10;
  Vec3 centre{0};
  // The call also fills in `centre`. The points are read before this function returns, so the
  // caller's span doesn't have to outlive the tween.
  const float size = CameraExtensions::PointCollectionToOrthographicSize(*Cam, points, centre, pointRadius);
  return TweenZoomSizeTo(centre, size < kSmallestSize ? kSizeAroundNothing : size, seconds,
                         respectCameraZoomExtents);
}

Routine SimpleCameraMovement::FollowPath(Path path, float secondsOnPath, float secondsToPathStart) {
  return MoveAlongPath(this, std::move(path), secondsOnPath, secondsToPathStart);
}

// Starts the movement even if the museum is hidden. This component is then inactive and can't run routines,
// so the CoroutineDirector runs the movement. This happens, for example, if a level starts while a script
// shows characters who work on furniture. The script continues after the museum has been hidden, and moves
// the camera back.
void SimpleCameraMovement::RunTween(Routine tween) {
  if (IsActiveAndEnabled()) {
    StartRoutine(std::move(tween));
  } else {
    CoroutineDirector::StartCoroutine(std::move(tween));
  }
}

void SimpleCameraMovement::BeginTweenTo(Vec3 pointToLookAt, float seconds) {
  RunTween(TweenTo(pointToLookAt, seconds));
}

void SimpleCameraMovement::BeginTweenZoomTo(Vec3 pointToLookAt, float zoomLevel, float seconds) {
  RunTween(TweenZoomTo(pointToLookAt, zoomLevel, seconds));
}

void SimpleCameraMovement::BeginTweenToEncapsulateBounds(const Box& bounds, float seconds,
                                                         bool respectCameraZoomExtents) {
  RunTween(TweenToEncapsulateBounds(bounds, seconds, respectCameraZoomExtents));
}

void SimpleCameraMovement::RestoreStateTween(const CameraState& stateToMoveBackTo, float seconds) {
  // The stored state already holds a camera position, so it isn't converted as a point to look at
  // would be.
  RunTween(TweenTarget(this, stateToMoveBackTo.CameraPosition, stateToMoveBackTo.CameraSize, seconds));
}

// The method is static and holds a CameraRef because the camera component can be destroyed while
// the routine waits. Each step after a wait checks the reference first.
Routine SimpleCameraMovement::TweenTarget(CameraRef camera, std::optional<Vec3> position,
                                          std::optional<float> size, float seconds) {
  if (!camera) co_return;
  ++camera->runningTweens_;
  // The count also goes down if the routine is destroyed early.
  const ScopeExit endTween([&] {
    if (camera) --camera->runningTweens_;
  });
  const CameraState start = camera->targetState_;
  // If a tween moves and zooms, and a second one only zooms, the second takes a new zoom number
  // but no move number. The first then stops zooming but still completes its movement.
  const int moveId = position ? ++camera->latestMoveId_ : 0;
  const int zoomId = size ? ++camera->latestZoomId_ : 0;
  const auto moveAndZoom = [&](float fraction) {
    const bool isLatestMove = camera && position && moveId == camera->latestMoveId_;
    const bool isLatestZoom = camera && size && zoomId == camera->latestZoomId_;
    if (isLatestMove) camera->targetState_.CameraPosition = Mix(start.CameraPosition, *position, fraction);
    if (isLatestZoom) camera->targetState_.CameraSize = Mix(start.CameraSize, *size, fraction);
  };
  co_await Tween::Start(seconds, moveAndZoom, {}, camera->TweenCurve);
}

Routine SimpleCameraMovement::MoveAlongPath(CameraRef camera, Path path, float secondsOnPath,
                                            float secondsToPathStart) {
  if (!camera) co_return;
  // If the camera was locked before, it stays locked after the path, so that whoever locked it
  // keeps control of it.
  const bool wasLocked = std::exchange(camera->SequenceLocked, true);
  const ScopeExit unlock([&] {
    if (camera && !wasLocked) camera->SequenceLocked = false;
  });
  // The number comes from the same counter as in TweenTarget, so paths and ordinary movements
  // replace each other too.
  const int moveId = ++camera->latestMoveId_;
  const auto isLatestMove = [&] { return camera && moveId == camera->latestMoveId_; };
  const Vec3 initialPosition = camera->targetState_.CameraPosition;
  const Vec3 positionAtPathStart = PositionToCameraTarget(path.GetPointAtFraction(0));
  const auto moveToPathStart = [&](float fraction) {
    if (isLatestMove())
      camera->targetState_.CameraPosition = Mix(initialPosition, positionAtPathStart, fraction);
  };
  // Without time for the approach, the path's own tween puts the target on the path.
  if (secondsToPathStart > 0)
    co_await Tween::Start(secondsToPathStart, moveToPathStart, {}, camera->TweenCurve);
  const auto moveAlongPath = [&](float fraction) {
    if (isLatestMove())
      camera->targetState_.CameraPosition = PositionToCameraTarget(path.GetPointAtFraction(fraction));
  };
  // If another movement began during the approach, or the camera is gone, the path is skipped.
  if (isLatestMove()) co_await Tween::Start(secondsOnPath, moveAlongPath);
}

}  // namespace Vantorel::Museum
