#pragma once

#include "engine/motion/Curve.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Plays a rotation of its node once each time the component is enabled.
class AnimateRotationOnEnable : public Engine::SpaceComponent {
 public:
  Engine::KeyCurve RotationX, RotationY, RotationZ;  // degrees, for a time from 0 to 1
  float Duration = 0;
  FIELDS(RotationX, RotationY, RotationZ, Duration)

 private:
  void OnEnable() override { progress_ = 0; }
  void OnFrame() override;

  float progress_ = 0;
};

// Rotates its node continuously around its own axes.
class Rotate : public Engine::SpaceComponent {
 public:
  Engine::Vec3 Rotation{0};  // degrees per second
  FIELDS(Rotation)

 private:
  void OnFrame() override;
};

// Makes its node grow and shrink continuously. Works in 3D space and on a canvas.
class ScalePulse : public Engine::Component {
 public:
  Engine::Vec3 MinScale{0.9f}, MaxScale{1.1f};
  float Easing = 0.25f;            // fraction of the remaining difference that is applied in each frame
  float Speed = 0.5f, Offset = 0;  // radians per second, and radians
  FIELDS(MinScale, MaxScale, Easing, Speed, Offset)

 private:
  void OnFrame() override;
};

// A small animal, such as a mouse, that is hidden while a task of the story is played. A character may hunt
// it.
class Shy : public Engine::Component {
 public:
  Engine::Ref<Engine::SpaceNode> Animal;
  std::string Hunter;  // engine id of the character who hunts the animal
  // The animation that the hunter plays afterwards, as if it hadn't wanted to catch the animal.
  std::string Excuse;
  FIELDS(Animal, Hunter, Excuse)

  // Called by events in animation clips. If the hunter is near and doesn't walk, it looks at the animal. If
  // it isn't playing an animation either, such as sitting, it also creeps up to the animal.
  void Tempt();
  METHODS(Tempt)

 private:
  void OnFrame() override;
};

}  // namespace Vantorel::Museum
