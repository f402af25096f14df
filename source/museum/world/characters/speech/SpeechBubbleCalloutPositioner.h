#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Places a speech bubble, which consists of a body with the text and a tail. The tip of the tail is always at
// the speaker. The tail's rotation and length determine where its other end is, and the body is placed there.
// This end of the tail always lies on an invisible oval inside the body. Rotations are fractions of a full
// circle, clockwise from 0, which points up.
class SpeechBubbleCalloutPositioner : public Engine::Component {
 public:
  static constexpr float kDown = 0.5f;

  // BubbleConnector is the speech bubble's tail, whose picture points down. BubbleMove is the bubble's body.
  Engine::Ref<Engine::RectNode> BubbleConnector, BubbleMove;
  Engine::Vec2 BubbleOffset{0, 25};                // from the tail's tip to its other end
  Engine::Vec2 LocalOffset{0}, OvalSize{100, 20};  // centre and radii of the oval
  Engine::Vec2 OvalFlattening{1, 1};               // above 1, the oval becomes more rectangular
  FIELDS(BubbleConnector, BubbleMove, BubbleOffset, LocalOffset, OvalSize, OvalFlattening)

  // Target values, which the tail approaches smoothly: its rotation, and its length as a multiple of the
  // usual one.
  float Rotation = 0, Stretch = 1;

  // Returns the point of the oval at which a tail with this rotation begins, relative to the speech bubble's
  // body.
  Engine::Vec2 GetPos(float tailRotation) const;
  // Returns the position of the speech bubble's centre for a given rotation and length of the bubble's tail.
  Engine::Vec2 BubbleCentreFor(float tailRotation, float tailStretch = 1) const;
  // Sets the tail's rotation and length without a transition.
  void SetRotationFraction(float fractionOfFullCircle) { PlaceTail(fractionOfFullCircle, Stretch); }

 private:
  void OnFrame() override;
  void PlaceTail(float rotation, float stretch);

  float currentRotation_ = 0, currentStretch_ = 1;
};

}  // namespace Vantorel::Museum
