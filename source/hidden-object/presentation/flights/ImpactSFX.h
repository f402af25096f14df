#pragma once

#include "engine/canvas/Widget.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The sparks that appear where a flying reward icon arrives. The effect makes the target bounce, calls back
// and destroys itself.
class ImpactSFX : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> sparkle;
  FIELDS(sparkle)

  // If `nodeToBounce` is null, the effect is destroyed at once and does not call back.
  void Strike(Engine::Ref<Engine::RectNode> nodeToBounce, Action onAnimationFinished);
};

}  // namespace HiddenObject
