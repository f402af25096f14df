#pragma once

#include "engine/motion/Curve.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Turns its node once whenever it is shown.
class AnimateRotationOnEnable : public Engine::SpaceComponent {
 public:
  Engine::KeyCurve RotationX, RotationY, RotationZ;  // degrees over the progress from 0 to 1
  float Duration = 0;
  FIELDS(RotationX, RotationY, RotationZ, Duration)

 private:
  void OnEnable() override { progress_ = 0; }
  void OnFrame() override;

  float progress_ = 0;
};

// Spins its node about its own axes.
class Rotate : public Engine::SpaceComponent {
 public:
  Engine::Vec3 Rotation{0};  // degrees a second
  FIELDS(Rotation)

 private:
  void OnFrame() override;
};

// Lets its node breathe, in space or on a canvas.
class ScalePulse : public Engine::Component {
 public:
  Engine::Vec3 MinScale{0.9f}, MaxScale{1.1f};
  float Easing = 0.25f;            // the share of the gap that it closes in a frame
  float Speed = 0.5f, Offset = 0;  // in radians
  FIELDS(MinScale, MaxScale, Easing, Speed, Offset)

 private:
  void OnFrame() override;
};

// A small animal that is away while a scene of the story is played, and that somebody may hunt.
class Shy : public Engine::Component {
 public:
  Engine::Ref<Engine::SpaceNode> Animal;
  std::string Hunter;  // the engine id of the character who stalks it
  std::string Excuse;  // the animation with which she then denies that she meant to catch it
  FIELDS(Animal, Hunter, Excuse)

  // For the events of clips: the hunter stalks it if she is about nearby. If she sits, she only watches it.
  void Tempt();
  METHODS(Tempt)

 private:
  void OnFrame() override;
};

}  // namespace Vantorel::Museum
