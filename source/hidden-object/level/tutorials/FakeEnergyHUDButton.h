#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace HiddenObject {

// A copy of the energy display for the tutorial about the energy store. It covers the real display, which
// can't be tapped during the tutorial.
class FakeEnergyHUDButton : public Engine::Widget {
 public:
  Engine::Ref<Engine::Button> button;
  Engine::Ref<Engine::Text> perc_txt;
  Engine::Ref<Engine::RectNode> progressBarMask, boltIco;
  FIELDS(button, perc_txt, progressBarMask, boltIco)

  // Called when the player taps the plus sign of this energy display.
  void Press() { button->Click(); }
  METHODS(Press)

 private:
  void OnStart() override;
  void OnLateFrame() override;
};

}  // namespace HiddenObject
