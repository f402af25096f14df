#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Places the two parts of a speech bubble: the body, which contains the text, and the tail, whose tip is at
// the speaker. The other end of the tail is attached to the body, so the tail's rotation and length determine
// where the body is. The point of attachment lies on an invisible oval inside the body, and depends on the
// tail's rotation. Rotations are fractions of a full circle, clockwise from 0, which points up.
class SpeechBubbleCalloutPositioner : public Engine::Component {
 public:
  static constexpr float kDown = 0.5f;

  // BubbleConnector is the speech bubble's tail, whose picture points down. BubbleMove is the bubble's body.
  Engine::Ref<Engine::RectNode> BubbleConnector, BubbleMove;
  Engine::Vec2 BubbleOffset{0, 25};  // from the tail's tip to its other end
  // The tail is attached to the bubble's body on an invisible oval. LocalOffset is the centre of this oval,
  // relative to the middle of the body, and OvalSize contains its two radii.
  Engine::Vec2 LocalOffset{0}, OvalSize{100, 20};
  Engine::Vec2 OvalFlattening{1, 1};  // above 1, the oval becomes more rectangular
  FIELDS(BubbleConnector, BubbleMove, BubbleOffset, LocalOffset, OvalSize, OvalFlattening)

  // Target values, which the tail approaches smoothly: its rotation, and its length as a multiple of the
  // usual one.
  float Rotation = 0, Stretch = 1;

  // Returns the point of the speech bubble's body to which a tail with this rotation is attached. The point
  // is relative to the middle of the body.
  Engine::Vec2 GetPos(float tailRotation) const;
  // Returns the position of the speech bubble's centre for a given rotation and length of the bubble's tail.
  Engine::Vec2 BubbleCentreFor(float tailRotation, float tailStretch = 1) const;
  // Gives the tail this rotation and the length `Stretch` at once, without an animation. From there, the tail
  // turns smoothly to its target rotation, the member `Rotation`.
  void SetRotationFraction(float fractionOfFullCircle) { PlaceTail(fractionOfFullCircle, Stretch); }

 private:
  void OnFrame() override;
  void PlaceTail(float rotation, float stretch);

  float currentRotation_ = 0, currentStretch_ = 1;
};

}  // namespace Vantorel::Museum
