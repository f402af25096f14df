#pragma once

#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"

namespace Tools {

// In the level mode "hunt", the player looks for faint coins. This panel lets a designer change their opacity
// and save it in the designers' level database.
class HuntConfigPanel : public Engine::Widget {
 public:
  Engine::Ref<Engine::Slider> huntObject_slider;
  Engine::Ref<Engine::Text> alpha_txt, status_txt;
  FIELDS(huntObject_slider, alpha_txt, status_txt)
  METHODS(Apply, Close)

  std::function<void(int)> previewAlpha;

  // Saves the value. Closes the panel if that succeeds, and shows the error otherwise.
  void Apply();
  void Close() { Self().Destroy(); }

 private:
  void OnStart() override;
  int ChosenCoinOpacity() const { return static_cast<int>(huntObject_slider->value); }
};

// Opens the panel over the running level.
void showHuntConfig();

}  // namespace Tools
