#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace Vantorel::Museum {

// While this component is enabled, the node `alt` is faded out.
class UiExclusiveToggle : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> alt;
  float transitionTime = 0.3f;
  FIELDS(alt, transitionTime)

 private:
  void OnEnable() override { FadePictureOfOffState(false); }
  void OnDisable() override { FadePictureOfOffState(true); }
  void FadePictureOfOffState(bool fadesIn);

  Engine::Motion fade_;
};

}  // namespace Vantorel::Museum
