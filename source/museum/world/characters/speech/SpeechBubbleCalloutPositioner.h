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
  Engine::Vec2 OvalFlattening{1, 1};                          // above 1 the oval gets square
  FIELDS(BubbleConnector, BubbleMove, BubbleOffset, LocalOffset, OvalSize, OvalFlattening)

  // The tail eases to this turn, the short way round, and to this share of its length.
  float Rotation = 0, Stretch = 1;

  Engine::Vec2 GetPos(float t) const;
  // The way from the tail's tip to the middle of the body.
  Engine::Vec2 BodyPosition(float t, float stretch = 1) const;
  // Sets the turn at once, and the tail's length with it.
  void SetRotationFraction(float t) { Place(t, Stretch); }

 private:
  void OnFrame() override;
  void Place(float t, float stretch);

  float currentRotation_ = 0, currentStretch_ = 1;
};

}  // namespace Vantorel::Museum
