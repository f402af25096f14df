#pragma once

#include "engine/input/Input.h"
#include "engine/space/Camera.h"

namespace Vantorel::Museum {

// A finger that is on the screen now.
struct Touch {
  int id = 0;
  Engine::Vec2 position{0};
};

// The point of the ground that the camera shows at a pixel.
std::optional<Engine::Vec3> GroundAt(const Engine::Camera& camera, Engine::Vec2 pixel);

// Follows up to two fingers over the ground. Whenever one comes or goes the gesture begins anew from where
// they are, so that it never jumps.
class MultitouchCameraMovement {
 public:
  explicit MultitouchCameraMovement(Engine::Camera& camera) : camera_(camera) {}

  void Update(const std::vector<Touch>& touches);

  bool Tracks(const Touch& touch) const { return std::ranges::count(fingers_, touch.id, &Finger::id) > 0; }
  bool Panning() const { return fingers_.size() == 1; }
  bool Zooming() const { return fingers_.size() == 2; }

  // On the ground, since the gesture began: how far the one finger has gone, and how far two have spread.
  Engine::Vec3 MovementDelta{0};
  float ZoomDelta = 0;
  Engine::Event<> ZoomStart;

 private:
  struct Finger {
    int id;
    Engine::Vec3 anchor, current;
  };

  void Track(const Touch& touch);
  void Anchor();

  Engine::Ref<Engine::Camera> camera_;
  std::vector<Finger> fingers_;
};

// Makes a finger of the mouse, and while Control is held a second one, mirrored through the screen's centre.
class MultitouchEmulator {
 public:
  static std::vector<Touch> Touches(const Engine::Input& input, Engine::Vec2 screenSize);
};

}  // namespace Vantorel::Museum
