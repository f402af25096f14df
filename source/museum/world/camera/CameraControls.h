#pragma once

#include "museum/world/camera/Multitouch.h"

namespace Vantorel::Museum {

// The position of the camera, and its size, which is half of the height of its view.
struct CameraState {
  float CameraSize = 0;
  Engine::Vec3 CameraPosition{0};
};

struct ZoomLimits {
  float closest, farthest;

  float ClampCameraSize(float cameraSize) const { return std::min(std::max(cameraSize, closest), farthest); }
};

// Computes from touches, mouse and mouse wheel where the player wants to move the camera.
class CameraControls {
 public:
  explicit CameraControls(Engine::Camera& camera);
  CameraControls(const CameraControls&) = delete;

  void ReadTouches(const std::vector<Touch>& touches, ZoomLimits limits, CameraState& targetState);
  static void ReadWheel(float wheelSteps, float sensitivity, ZoomLimits limits, CameraState& targetState);
  void ReadMouse(Engine::Vec2 position, bool isHeld, CameraState& targetState);
  // Ends the current gesture. Fingers or a mouse button that are still held begin a new gesture when they are
  // read again.
  void EndGesture();

  bool IsDraggingMouse() const { return grabbed_.has_value(); }

 private:
  void BeginMousePan(Engine::Vec2 position);
  // Calls `measureMovement` with the camera at the position where the pan began. With its current
  // position, the camera's own movement would influence the pan.
  void CallWithCameraAtPanStart(const std::function<void()>& measureMovement);

  Engine::Ref<Engine::Camera> camera_;
  MultitouchCameraMovement multitouch_;
  Engine::Subscription pinchStarts_;
  CameraState gestureStart_;             // the state when the gesture began
  std::optional<Engine::Vec3> grabbed_;  // the point on the ground that the mouse holds
};

}  // namespace Vantorel::Museum
