#pragma once

#include "museum/world/camera/Multitouch.h"

namespace Vantorel::Museum {

// Where the camera stands, and half the height of its view.
struct CameraState {
  float CameraSize = 0;
  Engine::Vec3 CameraPosition{0};
};

// Turns what the player does with fingers or mouse into where she wants the camera.
class CameraControls {
 public:
  struct SizeLimits {
    float closest, farthest;

    float Clamp(float size) const { return std::min(std::max(size, closest), farthest); }
  };

  explicit CameraControls(Engine::Camera& camera);
  CameraControls(const CameraControls&) = delete;

  void ReadTouches(const std::vector<Touch>& touches, SizeLimits limits, CameraState& target);
  static void ReadWheel(float steps, float sensitivity, SizeLimits limits, CameraState& target);
  void ReadMouse(Engine::Vec2 position, bool isHeld, CameraState& target);
  // What is held now begins a fresh gesture when it is read again.
  void LetGo();

  bool IsDraggingMouse() const { return grabbed_.has_value(); }

 private:
  // The ground is looked at from where the pan began, or the camera's move would feed back into the pan.
  void SeenFromPanStart(const std::function<void()>& look);

  Engine::Ref<Engine::Camera> camera_;
  MultitouchCameraMovement multitouch_;
  Engine::Subscription pinchStarts_;
  CameraState atStart_;                  // of the gesture
  std::optional<Engine::Vec3> grabbed_;  // by the mouse
};

}  // namespace Vantorel::Museum
