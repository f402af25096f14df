#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"

namespace HiddenObject {

// Nudges an arrow to and fro along its line, when that is level or upright.
class PointingArrow : public Engine::Widget {
 private:
  void OnStart() override;
};

// Turns about its upright axis.
class Rotate : public Engine::Widget {
 private:
  void OnFrame() override;
};

// Rocks things from side to side.
class Rotator : public Engine::Component {
 public:
  std::vector<Engine::Ref<Engine::RectNode>> objects2Rotate;
  int rotateSpeed = 10, rotationAngleRange = 10;  // degrees a second, and degrees to each side
  FIELDS(objects2Rotate, rotateSpeed, rotationAngleRange)

  // Spare: nothing calls these at present.
  void addItem(Engine::RectNode& rt) { objects2Rotate.emplace_back(rt); }

 private:
  void OnFrame() override;
};

// Two wheels of light that turn against each other among stars, behind a prize: "hidden-object/kit/shine".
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

// One such wheel, of a fixed size, behind energy.
class RotatingSparklyShineEnergy : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> shineGFX;
  Engine::Ref<Engine::Particles> starsPS;
  FIELDS(shineGFX, starsPS)

  // Stands still, without its stars.
  void Destroy();

 private:
  void OnCreate() override;
  void OnFrame() override;
};

}  // namespace HiddenObject
