#pragma once

#include "engine/canvas/Widget.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The sparks where a flight ends. It makes the target bounce, calls back and removes itself.
class ImpactSFX : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> sparkle;
  FIELDS(sparkle)

  // Without a target it goes at once, and does not call back.
  void Strike(Engine::Ref<Engine::RectNode> rt, Action OnAnimFinished);
};

}  // namespace HiddenObject
