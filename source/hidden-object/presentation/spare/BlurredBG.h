#pragma once

#include "engine/canvas/Graphic.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Lays a blurred picture of what is behind this rectangle under its children.
class BlurredBG : public Engine::Widget {
 public:
  // It fades in over 0.6 s. One that is still there is replaced.
  Engine::Graphic& createBluredBG(Action onSelected = {});
  // The captured picture goes with it.
  void destroyBlurredBG();

 private:
  Engine::Ref<Engine::RectNode> blurred_;
};

}  // namespace HiddenObject
