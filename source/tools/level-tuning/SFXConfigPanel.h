#pragma once

#include "engine/canvas/Text.h"

namespace Tools {

// A row of buttons. The node of each button has the name of a visual effect or of a variant. A click on the
// button passes this name to onSelected.
class SFXPicker : public Engine::Widget {
 public:
  std::function<void(const std::string&)> onSelected;

 private:
  void OnStart() override;
};

// Lets a designer try the ambient visual effects in the running level, and save the chosen one in the
// designers' level database.
class SFXConfigPanel : public Engine::Widget {
 public:
  Engine::Ref<SFXPicker> sfxTypesPicker, sfxOptionsPicker;
  Engine::Ref<Engine::RectNode> save_btn, busyIco;
  Engine::Ref<Engine::Text> status_txt;
  FIELDS(sfxTypesPicker, sfxOptionsPicker, save_btn, busyIco, status_txt)
  METHODS(FlipVertical, FlipHorizontal, Save, Close)

  void FlipVertical();
  void FlipHorizontal();
  void Save();
  void Close() { Self().Destroy(); }

 private:
  void OnStart() override;
  void ChooseVisualEffect(const std::string& effect, const std::string& variant);
  void ShowChosenVisualEffect();
  void ShowBusy(bool busy);
};

// Opens an SFXConfigPanel, in which a designer changes the visual effects of the running level.
void showSfxConfig();

}  // namespace Tools
