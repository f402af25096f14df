#pragma once

#include "engine/canvas/Widget.h"

namespace Vantorel::Museum {

// The bright oval around a control while a tutorial darkens the screen. The component belongs on a dark
// picture with an oval hole. The child nodes of this picture darken the rest of the screen.
class Spotlight : public Engine::Widget {
 public:
  // Closes the hole immediately, so that the whole screen is dark.
  void SetLightSizeToZero();
  void PointAt(const Engine::RectNode& control);
  void LightWholeScreen();

 private:
  void OnFrame() override;

  // The spotlight moves and changes its size smoothly until it has these values.
  Engine::Vec2 centre_{0};    // in the coordinates of the parent node
  Engine::Vec2 halfSize_{0};  // half of the width and height
};

// An arrow that bounces next to a control, on the side towards the middle of the screen, where there is room.
// It also moves `dialog`, the tutorial's text, above or below the control. The arrow and `dialog` must have
// the same parent and be anchored in its middle. Without rotation, the arrow must point to the left.
class TutorialArrow : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> dialog;
  float dialogDistance = 240, positioningLerpAmount = 0.5f, minDistance = 100, maxDistance = 200, speed = 1;
  FIELDS(dialog, dialogDistance, positioningLerpAmount, minDistance, maxDistance, speed)

  void SetTarget(Engine::RectNode* target) { target_ = target; }

 private:
  void OnFrame() override;

  // Called in each frame. The tutorial's text moves to a place above or below the target, and the arrow to a
  // place on the target's left or right. Each call covers the given fraction (0 to 1) of the remaining
  // distance.
  void MoveTextTowards(Engine::Vec2 targetPosition, float fractionOfRemainingDistance);
  void MoveArrowTowards(Engine::Vec2 targetPosition, float fractionOfRemainingDistance);

  Engine::Ref<Engine::RectNode> target_;
  Engine::Vec2 direction_{1, 0};
};

}  // namespace Vantorel::Museum
