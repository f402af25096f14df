#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Rotates the tail of a speech bubble about its tip, and moves the bubble's body so that the tail begins on
// an oval inside the body. Rotations are fractions of a full circle, clockwise from 0, which points up.
class SpeechBubbleCalloutPositioner : public Engine::Component {
 public:
  static constexpr float kDown = 0.5f;

  // The tail, whose picture points down, and the body.
  Engine::Ref<Engine::RectNode> BubbleConnector, BubbleMove;
  Engine::Vec2 BubbleOffset{0, 25};                // from the tail's tip to its other end
  Engine::Vec2 LocalOffset{0}, OvalSize{100, 20};  // centre and radii of the oval
  Engine::Vec2 OvalFlattening{1, 1};               // above 1, the oval becomes more rectangular
  FIELDS(BubbleConnector, BubbleMove, BubbleOffset, LocalOffset, OvalSize, OvalFlattening)

  // Target values, which the tail approaches smoothly: its rotation, and its length as a multiple of the
  // usual one.
  float Rotation = 0, Stretch = 1;

  Engine::Vec2 GetPos(float rotation) const;
  // Returns the position of the speech bubble's centre for a given rotation and length of the bubble's tail.
  Engine::Vec2 BubbleCentreFor(float rotation, float stretch = 1) const;
  // Sets the tail's rotation and length without a transition.
  void SetRotationFraction(float rotation) { PlaceTail(rotation, Stretch); }

 private:
  void OnFrame() override;
  void PlaceTail(float rotation, float stretch);

  float currentRotation_ = 0, currentStretch_ = 1;
};

}  // namespace Vantorel::Museum
