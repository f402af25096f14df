#pragma once

#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"

namespace Tools {

// Lets a designer try how faint the coins of a hunt should be, and keep that in the level store.
class HuntConfigPanel : public Engine::Widget {
 public:
  Engine::Ref<Engine::Slider> huntObject_slider;
  Engine::Ref<Engine::Text> alpha_txt, status_txt;
  FIELDS(huntObject_slider, alpha_txt, status_txt)
  METHODS(Apply, Close)

  std::function<void(int)> previewAlpha;

  // Closes when the value is saved; otherwise says why it is not.
  void Apply();
  void Close() { Self().Destroy(); }

 private:
  void OnStart() override;
  int Alpha() const { return static_cast<int>(huntObject_slider->value); }
};

// Over the running level.
void showHuntConfig();

}  // namespace Tools
