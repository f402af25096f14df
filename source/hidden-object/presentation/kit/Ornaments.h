#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"

namespace HiddenObject {

// Moves an arrow back and forth along its own direction, if it is horizontal or vertical.
class PointingArrow : public Engine::Widget {
 private:
  void OnStart() override;
};

// Rotates the node around its vertical axis.
class Rotate : public Engine::Widget {
 private:
  void OnFrame() override;
};

// Swings nodes from side to side, like a pendulum.
class Rotator : public Engine::Component {
 public:
  std::vector<Engine::Ref<Engine::RectNode>> objects2Rotate;
  // Speed in degrees per second, and largest angle in degrees to each side.
  int rotateSpeed = 10, rotationAngleRange = 10;
  FIELDS(objects2Rotate, rotateSpeed, rotationAngleRange)

  // Spare: not called in this repository, but code outside it may use this function.
  void addItem(Engine::RectNode& nodeToSwing) { objects2Rotate.emplace_back(nodeToSwing); }

 private:
  void OnFrame() override;
};

// Two wheels of light that rotate in opposite directions behind a prize, with stars around them. Their
// template is "hidden-object/kit/shine".
class RotatingShineAndStars : public Engine::Widget {
 public:
  enum class Size { Small, Medium, Large };

  Engine::Ref<Engine::Image> shineGFX, shineGFX2;
  Engine::Ref<Engine::Particles> starsPS;
  Size size = Size::Large;
  FIELDS(shineGFX, shineGFX2, starsPS, size)

 private:
  void OnCreate() override;
};

ENUM_NAMES(RotatingShineAndStars::Size, Small, Medium, Large)

// A single rotating wheel of light with stars, in a fixed size, behind a reward of energy.
class RotatingSparklyShineEnergy : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> shineGFX;
  Engine::Ref<Engine::Particles> starsPS;
  FIELDS(shineGFX, starsPS)

  // Stops the rotation and removes the stars.
  void Destroy();

 private:
  void OnCreate() override;
  void OnFrame() override;
};

}  // namespace HiddenObject
