#pragma once

#include "engine/canvas/Image.h"

namespace HiddenObject {

// Darkens the screen during a tutorial and blocks touches, except for those on the node `opening`.
class LessonBackdrop : public Engine::Image {
 public:
  Engine::Ref<Engine::RectNode> opening;

  bool IsHit(Engine::Vec2 local) const override {
    return !opening || !opening->ContainsScreenPoint(Self().ToScreen().Apply(local));
  }
};

}  // namespace HiddenObject
