#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// The bobbing arrow of the lessons. Its node's place is that of its tip.
class AnimatedArrow : public Engine::Widget {
 public:
  // Where it lies as seen from its target, in degrees.
  enum class Side { Above = 0, Below = 180, Right = -90, Left = 90 };

  Engine::Ref<Engine::RectNode> picture;  // points down
  FIELDS(picture)

  // At a place in screen pixels. It bobs only when it is level or upright.
  void Pos(float x, float y, float rot);
  // Stays at the target for as long as that lives. Where the screen leaves little room it is smaller, and
  // where there is none it is on the other side. `along` is the share of the target's edge.
  void PointAt(Engine::RectNode& target, Side side, float along = 0.5f);
  void Stop() { moveTween_.Kill(); }
  void Hide();
  Engine::RectNode* Target() const { return target_.Get(); }

 private:
  void OnLateFrame() override;
  void Follow();

  Engine::Ref<Engine::RectNode> target_;
  std::optional<Side> side_;  // none at a fixed place
  float along_ = 0.5f;
  Engine::Motion moveTween_;
};

}  // namespace HiddenObject
