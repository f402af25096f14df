#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// The arrow that points at things in tutorials and moves back and forth. The position of its node is the tip
// of the arrow.
class AnimatedArrow : public Engine::Widget {
 public:
  // The side of the target on which the arrow is. The values are the arrow's rotation in degrees.
  enum class Side { Above = 0, Below = 180, Right = -90, Left = 90 };

  Engine::Ref<Engine::RectNode> picture;  // must point down
  FIELDS(picture)

  // Shows the arrow at a position in screen pixels. It moves back and forth only if it is horizontal or
  // vertical.
  void Pos(float screenX, float screenY, float rotationDegrees);
  // Keeps the arrow at this side of the target until the target is destroyed. If the screen has too little
  // space there, the arrow is smaller; if it has none, the arrow is on the opposite side. `fractionAlongEdge`
  // is the position along the target's edge, from 0 to 1.
  void PointAt(Engine::RectNode& target, Side side, float fractionAlongEdge = 0.5f);
  void Stop() { moveTween_.Kill(); }
  void Hide();
  Engine::RectNode* Target() const { return target_.Get(); }

 private:
  void OnLateFrame() override;
  void UpdatePosition();
  // In these functions, `directionFromTarget` is the direction from the centre of the target to the arrow.
  void PlaceBesideTarget(Engine::Vec2 directionFromTarget, float rotationDegrees);
  bool FitsOnScreen(Engine::Vec2 directionFromTarget, float scale) const;
  // Returns the position at this distance from the target's edge, in screen pixels.
  Engine::Vec2 PositionBesideTarget(Engine::Vec2 directionFromTarget, float distanceFromEdge) const;

  Engine::Ref<Engine::RectNode> target_;
  std::optional<Side> side_;  // nullopt if the arrow has a fixed position
  float fractionAlongEdge_ = 0.5f;
  Engine::Motion moveTween_;
};

}  // namespace HiddenObject
