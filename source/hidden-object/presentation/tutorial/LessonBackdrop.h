#pragma once

#include "engine/canvas/Image.h"

namespace HiddenObject {

// Dims the screen for a lesson and catches the touches, but for those on what the lesson has left open.
class LessonBackdrop : public Engine::Image {
 public:
  Engine::Ref<Engine::RectNode> opening;

  bool IsHit(Engine::Vec2 local) const override {
    return !opening || !opening->ContainsScreenPoint(Self().ToScreen().Apply(local));
  }
};

}  // namespace HiddenObject
