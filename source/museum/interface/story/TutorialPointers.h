#pragma once

#include "engine/canvas/Widget.h"

namespace Vantorel::Museum {

// The clear oval in a lesson's dimming. It sits on the picture of the hole, whose children dim the rest.
class Spotlight : public Engine::Widget {
 public:
  // Everything is dimmed, at once.
  void Shut();
  void FallOn(const Engine::RectNode& control);
  void OpenWide();

 private:
  void OnFrame() override;

  Engine::Vec2 centre_{0};  // in its parent
  Engine::Vec2 reach_{0};   // from there to its edges
};

// Bobs beside a control, on its side towards the middle of the screen, where rows and corners leave room; and
// keeps the lesson's words in the other half. Both are children of one rectangle and anchored in its middle;
// unturned, the arrow points to the left.
class TutorialArrow : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> dialog;
  float dialogDistance = 240, positioningLerpAmount = 0.5f, minDistance = 100, maxDistance = 200, speed = 1;
  FIELDS(dialog, dialogDistance, positioningLerpAmount, minDistance, maxDistance, speed)

  void SetTarget(Engine::RectNode* target) { target_ = target; }

 private:
  void OnFrame() override;

  Engine::Ref<Engine::RectNode> target_;
  Engine::Vec2 away_{1, 0};
};

}  // namespace Vantorel::Museum
