#pragma once

#include "engine/canvas/Graphic.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Shows a blurred picture of everything behind this node, as a background for the node's children.
class BlurredBG : public Engine::Widget {
 public:
  // Creates the background, which fades in over 0.6 seconds. It replaces an existing one.
  Engine::Graphic& createBluredBG(Action onSelected = {});
  // Also frees the blurred picture.
  void destroyBlurredBG();

 private:
  Engine::Ref<Engine::RectNode> background_;
};

}  // namespace HiddenObject
