#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace HiddenObject {

// Lies over the HUD's energy bar during the lesson on the energy store, where that one is out of reach.
class FakeEnergyHUDButton : public Engine::Widget {
 public:
  Engine::Ref<Engine::Button> button;
  Engine::Ref<Engine::Text> perc_txt;
  Engine::Ref<Engine::RectNode> progressBarMask, boltIco;
  FIELDS(button, perc_txt, progressBarMask, boltIco)

  // For the plus at its end.
  void Press() { button->Click(); }
  METHODS(Press)

 private:
  void OnStart() override;
  void OnLateFrame() override;
};

}  // namespace HiddenObject
