#pragma once

#include "engine/motion/Curve.h"
#include "engine/routines/Routine.h"
#include "museum/world/camera/CameraControls.h"
#include "museum/world/camera/CameraFollow.h"
#include "museum/world/characters/steering/Path.h"

namespace Vantorel::Museum {

// Moves the Camera on its node, which looks down along (1, -1, 1). The player, something that is followed and
// the tweens below only ever set a target; the camera eases towards that, and stays within the bounds.
class SimpleCameraMovement : public Engine::SpaceComponent {
 public:
  // Fingers instead of the mouse, and the mouse playing the fingers.
  bool EnableMobileControls = false, EmulateTouches = false;
  Engine::KeyCurve TweenCurve = Engine::KeyCurve::EaseInOut(0, 0, 1, 1);
  // Sizes of the view: the most zoom is the smallest.
  float MaxZoomLevel = 15, StandardZoomLevel = 20, MinZoomLevel = 45;
  float TallAspectRelief = 1;  // more size for screens that are over twice as high as wide
  bool EditorMode = false;  // for tools: wide bounds, a farthest size of its own, and the right button drags
  float FollowSmoothTime = 0.45f, FreeLookSmoothTime = 0.2f;  // while locked, and while free
  float MouseZoomSensitivity = 0.5f;
  // On the ground, in x and z. The view drifts back out of the soft edge.
  Engine::Vec2 BoundsSize{100, 100}, BoundsCenter{0, 0};
  float SoftBounds = 10;
  bool EnableCustomSortAxis = false;
  Engine::Vec3 CustomSortAxis{0};
  FIELDS(EnableMobileControls, EmulateTouches, TweenCurve, MaxZoomLevel, StandardZoomLevel, MinZoomLevel,
         TallAspectRelief, EditorMode, FollowSmoothTime, FreeLookSmoothTime, MouseZoomSensitivity, BoundsSize,
         BoundsCenter, SoftBounds, EnableCustomSortAxis, CustomSortAxis)

  Engine::Ref<Engine::Camera> Cam;

  // The player can't move it during these, nor while anybody has her.
  bool SequenceLocked = false;    // on a path
  bool ExternallyLocked = false;  // spare: nothing sets this at present
  bool Locked() const { return tweens_ > 0; }

  // The target, not where it is at the moment.
  CameraState GetCurrentState() const { return target_; }
  // To look at that point.
  void SetPosition(Engine::Vec3 pos, bool instant);
  // From 0, the farthest, to 1.
  void SetZoomLevel(float zoomLevel) { SetZoom(GetZoom(zoomLevel)); }
  // Any size.
  void SetZoom(float zoom) {
    ++youngestZoom_;
    target_.CameraSize = zoom;
  }
  // Where all that leads it is there at once, but for a last bit of zoom.
  void Cut();

  void Follow(Engine::SpaceNode& followTransform, Engine::Vec3 offset);
  void StopFollowing();
  bool FollowMode() const { return follow_.has_value(); }
  const std::optional<CameraFollow>& Following() const { return follow_; }

  // Where the camera stands to look at a point.
  static Engine::Vec3 PositionToCameraTarget(Engine::Vec3 pos);
  // The ground under the view's corners, clockwise from the bottom left.
  std::array<Engine::Vec3, 4> GetCameraRectOnPlane() const;
  // Where these corners may lie, less an edge of that width.
  Engine::Box BoundsOnPlane(float edge = 0) const;

  // These may run anywhere, and may outlive the camera. It goes where the youngest leads it.
  Engine::Routine TweenTo(Engine::Vec3 pos, float tweenTime);
  Engine::Routine TweenZoomTo(Engine::Vec3 pos, float zoomLevel, float tweenTime);
  Engine::Routine TweenZoomSizeTo(Engine::Vec3 pos, float cameraSize, float tweenTime,
                                  bool respectCameraZoomExtents);
  Engine::Routine TweenZoom(float cameraSize, float duration);
  Engine::Routine TweenToEncapsulateBounds(Engine::Box bounds, float tweenTime,
                                           bool respectCameraZoomExtents);
  Engine::Routine TweenToEncapsulatePoints(std::span<const Engine::Vec3> points, float pointRadius,
                                           float tweenTime, bool respectCameraZoomExtents);
  // After gliding to its beginning in so many seconds.
  Engine::Routine FollowPath(Path path, float duration, float approach = 0);

  // These run by themselves, until the museum is hidden.
  void BeginTweenZoomTo(Engine::Vec3 pos, float zoomLevel, float tweenTime);
  void BeginTweenToEncapsulateBounds(const Engine::Box& bounds, float tweenTime,
                                     bool respectCameraZoomExtents);
  void RestoreStateTween(const CameraState& state, float duration);

  // Spare: nothing calls these at present.
  Engine::Routine TweenZoomLevel(float zoomLevel, float tweenTime);
  void BeginTweenTo(Engine::Vec3 pos, float tweenTime);
  void RestoreStateImmediate(const CameraState& state) { target_ = state; }

 private:
  using CameraRef = Engine::Ref<SimpleCameraMovement>;

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;
  void OnLateFrame() override;

  CameraControls::SizeLimits Limits() const;
  float GetZoom(float level) const;
  void ReadInput();
  // What brings the view's corners back within the bounds, less an edge of that width.
  Engine::Vec3 PushInside(float edge) const;

  void Begin(Engine::Routine tween);
  static Engine::Routine TweenTarget(CameraRef camera, std::optional<Engine::Vec3> position,
                                     std::optional<float> size, float seconds);
  static Engine::Routine Travel(CameraRef camera, Path path, float seconds, float approach);

  CameraState target_, velocity_;
  std::optional<CameraControls> controls_;
  std::optional<CameraFollow> follow_;
  std::optional<Engine::Vec3> presetSortAxis_;
  int tweens_ = 0;
  int youngestMove_ = 0, youngestZoom_ = 0;
};

}  // namespace Vantorel::Museum
