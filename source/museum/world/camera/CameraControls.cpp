/*
 * Touches, mouse and wheel are turned into a wanted camera state here, while the real camera is
 * moved only briefly for measuring. Pans are computed from the state at the start of the gesture,
 * not from frame to frame, so errors don't add up. ReadTouches leaves the finger tracking to the
 * multitouch object, whose ZoomStart event stores the size from which a pinch is measured.
 */
#include "museum/world/camera/CameraControls.h"

#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

CameraControls::CameraControls(Camera& camera) : camera_(camera), multitouch_(camera) {
  pinchStarts_ = multitouch_.ZoomStart.Subscribe([this] { gestureStart_.CameraSize = camera_->size; });
}

void CameraControls::ReadTouches(const std::vector<Touch>& touches, ZoomLimits limits,
                                 CameraState& targetState) {
  // This must be decided before Update, which changes the tracked fingers.
  const bool continuesPan =
      multitouch_.Panning() && touches.size() == 1 && multitouch_.IsTracked(touches.front());
  if (continuesPan) {
    CallWithCameraAtPanStart([&] { multitouch_.Update(touches); });
    targetState.CameraPosition = gestureStart_.CameraPosition - Horizontal(multitouch_.MovementDelta);
    return;
  }
  multitouch_.Update(touches);
  // A new finger's start point was measured with the camera at its present position, so the pan
  // must start from there too.
  if (multitouch_.Panning()) gestureStart_.CameraPosition = camera_->Self().WorldPosition();
  if (multitouch_.Zooming())
    targetState.CameraSize = limits.ClampCameraSize(gestureStart_.CameraSize - multitouch_.ZoomDelta);
}

void CameraControls::ReadWheel(float steps, float sensitivity, ZoomLimits limits, CameraState& target) {
  constexpr float kZoomPerStep = 0.1f, kMinZoom = 0.001f;
  // At sensitivity 1, one step turns a size of 5 into 5.5.
  if (const float zoom = steps * kZoomPerStep; std::abs(zoom) > kMinZoom)
    target.CameraSize = limits.ClampCameraSize(target.CameraSize * (1 + zoom * sensitivity));
}

void CameraControls::ReadMouse(Vec2 position, bool isHeld, CameraState& target) {
  if (!isHeld) return grabbed_.reset();
  if (!grabbed_) BeginMousePan(position);
  CallWithCameraAtPanStart([&] {
    const auto underMouse = GroundAt(*camera_, position);
    // The camera moves by the amount that brings the grabbed point back under the mouse.
    if (grabbed_ && underMouse)
      target.CameraPosition = gestureStart_.CameraPosition + *grabbed_ - *underMouse;
  });
}

void CameraControls::BeginMousePan(Vec2 position) {
  grabbed_ = GroundAt(*camera_, position);
  gestureStart_.CameraPosition = camera_->Self().WorldPosition();
}

void CameraControls::EndGesture() {
  grabbed_.reset();
  multitouch_.Update({});
}

void CameraControls::CallWithCameraAtPanStart(const std::function<void()>& measureMovement) {
  SpaceNode& node = camera_->Self();
  const Vec3 position = node.LocalPosition();
  node.SetWorldPosition(gestureStart_.CameraPosition);
  measureMovement();
  node.SetLocalPosition(position);
}

}  // namespace Vantorel::Museum
