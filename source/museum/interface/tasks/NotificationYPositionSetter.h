#pragma once

#include "engine/canvas/CanvasMotions.h"

namespace Vantorel::Museum {

// Moves a notice smoothly up or down to its place among the other notices.
class NotificationYPositionSetter : public Engine::Widget {
 public:
  float TargetYPosition() const { return targetY_; }
  void SetTargetYPosition(float y) {
    targetY_ = y;
    currentTween_.Kill();
    currentTween_ = MoveTo(Self(), {Self().Position().x, y}, kSeconds).Eased(Engine::Ease::QuadEaseInOut);
  }

 private:
  static constexpr double kSeconds = 0.3;

  void OnCreate() override { targetY_ = Self().Position().y; }

  float targetY_ = 0;
  Engine::Motion currentTween_;
};

}  // namespace Vantorel::Museum
