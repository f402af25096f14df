#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"

namespace Vantorel::Museum {

// A progress bar that moves smoothly to its new value, with a text that shows the percentage.
class LoadingBar : public Engine::Widget {
 public:
  Engine::Ref<Engine::ProgressBar> ProgressBar;
  Engine::Ref<Engine::Text> LoadingPercent;
  FIELDS(ProgressBar, LoadingPercent)

  void SetLoading(float progress, const std::string& label);

 private:
  Engine::Motion currentProgressTween_;
  float loadingProgress_ = 0;
};

}  // namespace Vantorel::Museum
