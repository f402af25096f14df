#pragma once

#include "engine/input/Input.h"
#include "engine/space/Camera.h"

namespace Vantorel::Museum {

// A finger that touches the screen.
struct Touch {
  int id = 0;
  Engine::Vec2 position{0};
};

// Returns the point on the ground that the camera shows at a pixel.
std::optional<Engine::Vec3> GroundAt(const Engine::Camera& camera, Engine::Vec2 pixel);

// Converts the movement of one or two fingers on the screen to distances on the museum's ground. When a
// finger is added or lifted, the gesture starts again from the current positions, so that the camera doesn't
// jump.
class MultitouchCameraMovement {
 public:
  explicit MultitouchCameraMovement(Engine::Camera& camera) : camera_(camera) {}

  void Update(const std::vector<Touch>& touches);

  bool IsTracked(const Touch& touch) const { return std::ranges::count(fingers_, touch.id, &Finger::id) > 0; }
  bool Panning() const { return fingers_.size() == 1; }
  bool Zooming() const { return fingers_.size() == 2; }

  // MovementDelta is the movement of a single finger since the gesture began. ZoomDelta is the increase in
  // the distance between two fingers. Both are measured on the museum's ground, not on the screen.
  Engine::Vec3 MovementDelta{0};
  float ZoomDelta = 0;
  Engine::Event<> ZoomStart;

 private:
  void Track(const Touch& touch);
  void RestartGesture();

  struct Finger {
    int id;
    Engine::Vec3 start, current;
  };
  Engine::Ref<Engine::Camera> camera_;
  std::vector<Finger> fingers_;
};

// Simulates touches with the mouse. While Control is held, there is a second finger on the opposite side of
// the screen's centre.
class MultitouchEmulator {
 public:
  static std::vector<Touch> Touches(const Engine::Input& input, Engine::Vec2 screenSize);
};

}  // namespace Vantorel::Museum
