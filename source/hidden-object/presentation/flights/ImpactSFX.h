#pragma once

#include "engine/canvas/Widget.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The sparks that appear where a flight ends. The effect makes the target bounce, calls back and destroys
// itself.
class ImpactSFX : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> sparkle;
  FIELDS(sparkle)

  // If `target` is null, the effect is destroyed at once and does not call back.
  void Strike(Engine::Ref<Engine::RectNode> target, Action onAnimationFinished);
};

}  // namespace HiddenObject
