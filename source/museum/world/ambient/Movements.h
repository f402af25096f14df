#pragma once

#include "engine/motion/Curve.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Plays a rotation of its node once each time the component is enabled.
class AnimateRotationOnEnable : public Engine::SpaceComponent {
 public:
  Engine::KeyCurve RotationX, RotationY, RotationZ;  // degrees; the time runs from 0 (start) to 1 (end)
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
  // The scale follows the pulse smoothly: in each frame, the difference between the node's present scale and
  // the wanted scale is reduced by this fraction.
  float Easing = 0.25f;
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
  // The animation that the hunter plays after it has failed to catch the animal. With it, the hunter pretends
  // that it never wanted to catch the animal.
  std::string Excuse;
  FIELDS(Animal, Hunter, Excuse)

  // Called by events in animation clips. The hunter looks at the animal if the hunter is near and isn't
  // walking. If the hunter isn't busy with an animation either, such as sitting on a chair, the hunter also
  // creeps up to the animal.
  void Tempt();
  METHODS(Tempt)

 private:
  void OnFrame() override;
};

}  // namespace Vantorel::Museum
