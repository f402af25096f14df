#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Turns a bubble's tail about its tip, and slides the body round so that the tail stays on an oval within it.
// Turns are fractions, clockwise from pointing up.
class SpeechBubbleCalloutPositioner : public Engine::Component {
 public:
  static constexpr float kDown = 0.5f;

  Engine::Ref<Engine::RectNode> BubbleConnector, BubbleMove;  // the tail, drawn pointing down, and the body
  Engine::Vec2 BubbleOffset{0, 25};                           // from the tail's tip to its root
  Engine::Vec2 LocalOffset{0}, OvalSize{100, 20};             // the oval's middle and half its size
  Engine::Vec2 OvalFlattening{1, 1};                          // above 1 it gets square
  FIELDS(BubbleConnector, BubbleMove, BubbleOffset, LocalOffset, OvalSize, OvalFlattening)

  float Rotation = 0;  // it eases there, the short way
  float Stretch = 1;   // of the tail; it eases there too

  Engine::Vec2 GetPos(float t) const;
  // The place of the body's middle, from the tail's tip.
  Engine::Vec2 BodyPosition(float t, float stretch = 1) const;
  // At once, and as long as it is to be.
  void SetRotationFraction(float t) { Place(t, Stretch); }

 private:
  void OnFrame() override;
  void Place(float t, float stretch);

  float currentRotation_ = 0, currentStretch_ = 1;
};

}  // namespace Vantorel::Museum
