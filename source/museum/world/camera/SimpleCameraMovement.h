#pragma once

#include "engine/motion/Curve.h"
#include "engine/routines/Routine.h"
#include "museum/world/camera/CameraControls.h"
#include "museum/world/camera/CameraFollow.h"
#include "museum/world/characters/steering/Path.h"

namespace Vantorel::Museum {

// Moves the camera that is on the same node. The camera looks along (1, -1, 1). The player's input, a
// followed object and the tweens below only set a target. The camera moves smoothly towards this target and
// stays within the bounds.
class SimpleCameraMovement : public Engine::SpaceComponent {
 public:
  // EnableMobileControls: the camera is moved with fingers instead of the mouse. EmulateTouches: the mouse
  // simulates a finger.
  bool EnableMobileControls = false, EmulateTouches = false;
  Engine::KeyCurve TweenCurve = Engine::KeyCurve::EaseInOut(0, 0, 1, 1);
  // Camera sizes (half of the height of the view). A smaller size shows things larger, so MaxZoomLevel is the
  // smallest one.
  float MaxZoomLevel = 15, StandardZoomLevel = 20, MinZoomLevel = 45;
  // Extra camera size for screens that are more than twice as high as wide. The value is multiplied by
  // (height / width - 2).
  float TallAspectRelief = 1;
  // Only for developer tools. If true, the camera can move in a larger area, and the right mouse button drags
  // the view. A fixed camera size then limits how far the camera can zoom out, instead of MinZoomLevel.
  bool EditorMode = false;
  // Smoothing time in seconds while the game controls the camera, and while the player can move it.
  float FollowSmoothTime = 0.45f, FreeLookSmoothTime = 0.2f;
  float MouseZoomSensitivity = 0.5f;
  // The area on the ground (x and z) that the camera may show. Along the inside of its edge is a border with
  // the width SoftBounds. If the view reaches into this border, the camera slowly moves back.
  Engine::Vec2 BoundsSize{100, 100}, BoundsCenter{0, 0};
  float SoftBounds = 10;
  bool EnableCustomSortAxis = false;
  Engine::Vec3 CustomSortAxis{0};
  FIELDS(EnableMobileControls, EmulateTouches, TweenCurve, MaxZoomLevel, StandardZoomLevel, MinZoomLevel,
         TallAspectRelief, EditorMode, FollowSmoothTime, FreeLookSmoothTime, MouseZoomSensitivity, BoundsSize,
         BoundsCenter, SoftBounds, EnableCustomSortAxis, CustomSortAxis)

  Engine::Ref<Engine::Camera> Cam;

  // While one of these is true, the player can't move the camera. The same is true while something else has
  // the player's attention (see ui/PlayerActivityStack.h).
  bool SequenceLocked = false;    // while the camera follows a path
  bool ExternallyLocked = false;  // spare: not set in this repository, but code outside it may do so
  bool Locked() const { return runningTweens_ > 0; }

  // Returns the target, which the camera may not have reached yet.
  CameraState GetCurrentState() const { return targetState_; }
  // Makes the camera look at a point.
  void SetPosition(Engine::Vec3 pointToLookAt, bool instant);
  // 0 is the farthest view, and 1 the closest.
  void SetZoomLevel(float zoomLevel) { SetZoom(GetZoom(zoomLevel)); }
  // Sets the camera size, which is half of the height of the view. The camera approaches this size smoothly.
  // MaxZoomLevel and MinZoomLevel, the limits of the player's zoom, don't apply here.
  void SetZoom(float zoom) {
    ++latestZoomId_;
    targetState_.CameraSize = zoom;
  }
  // Moves the camera to its target at once, except for a last bit of zoom, which stays animated.
  void Cut();

  void Follow(Engine::SpaceNode& followTransform, Engine::Vec3 offset);
  void StopFollowing();
  bool FollowMode() const { return follow_.has_value(); }
  const std::optional<CameraFollow>& Following() const { return follow_; }

  // Returns the position from which the camera looks at a point.
  static Engine::Vec3 PositionToCameraTarget(Engine::Vec3 pointToLookAt);
  // Returns the points on the ground in the corners of the view, clockwise from the bottom left.
  std::array<Engine::Vec3, 4> GetCameraRectOnPlane() const;
  // Returns the area on the ground to which the camera's view is limited. The area is made smaller by
  // `excludedBorderWidth` on each side.
  Engine::Box ViewableGroundArea(float excludedBorderWidth = 0) const;

  // These routines move the camera's target. Any component can start them, and they may continue after the
  // camera has been destroyed. If several run at once, the latest one that changes the position determines
  // the position, and the latest one that changes the size determines the size.
  Engine::Routine TweenTo(Engine::Vec3 pointToLookAt, float seconds);
  Engine::Routine TweenZoomTo(Engine::Vec3 pointToLookAt, float zoomLevel, float seconds);
  Engine::Routine TweenZoomSizeTo(Engine::Vec3 pointToLookAt, float cameraSize, float seconds,
                                  bool respectCameraZoomExtents);
  Engine::Routine TweenZoom(float cameraSize, float duration);
  Engine::Routine TweenToEncapsulateBounds(Engine::Box bounds, float seconds, bool respectCameraZoomExtents);
  Engine::Routine TweenToEncapsulatePoints(std::span<const Engine::Vec3> points, float pointRadius,
                                           float seconds, bool respectCameraZoomExtents);
  // Moves the camera along a path. First it glides to the start of the path in `secondsToPathStart` seconds.
  Engine::Routine FollowPath(Path path, float secondsOnPath, float secondsToPathStart = 0);

  // These functions start a camera movement and return immediately. If the museum is hidden during the
  // movement, the movement ends early.
  void BeginTweenZoomTo(Engine::Vec3 pointToLookAt, float zoomLevel, float seconds);
  void BeginTweenToEncapsulateBounds(const Engine::Box& bounds, float seconds, bool respectCameraZoomExtents);
  void RestoreStateTween(const CameraState& stateToMoveBackTo, float seconds);

  // Spare: not called in this repository, but code outside it may use these functions.
  Engine::Routine TweenZoomLevel(float zoomLevel, float seconds);
  void BeginTweenTo(Engine::Vec3 pointToLookAt, float seconds);
  void RestoreStateImmediate(const CameraState& state) { targetState_ = state; }

 private:
  using CameraRef = Engine::Ref<SimpleCameraMovement>;

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;
  void OnLateFrame() override;

  ZoomLimits GetZoomLimits() const;
  float GetZoom(float levelFromFarToClose) const;
  bool IsControlledByGame() const;
  void KeepFollowedObjectInView(float frameSeconds);
  void ReadInput();
  void MoveSmoothlyToTarget(bool isControlledByGame, float frameSeconds);
  // Returns how far the camera must move so that the view stays within the allowed area, and at least
  // `border` units away from its edge.
  Engine::Vec3 OffsetIntoBounds(float border) const;

  void RunTween(Engine::Routine tween);
  static Engine::Routine TweenTarget(CameraRef camera, std::optional<Engine::Vec3> position,
                                     std::optional<float> size, float seconds);
  static Engine::Routine MoveAlongPath(CameraRef camera, Path path, float secondsOnPath,
                                       float secondsToPathStart);

  CameraState targetState_, velocity_;
  std::optional<CameraControls> controls_;
  std::optional<CameraFollow> follow_;
  std::optional<Engine::Vec3> presetSortAxis_;
  int runningTweens_ = 0;
  int latestMoveId_ = 0, latestZoomId_ = 0;
};

}  // namespace Vantorel::Museum
