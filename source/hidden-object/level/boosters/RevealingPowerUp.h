#pragma once

#include "hidden-object/level/boosters/IPowerUp.h"

namespace HiddenObject {

// Lifts the night, and hides every layer of the scene but the things to find, also those that come into the
// tray meanwhile.
class RevealingPowerUp : public IPowerUp {
 protected:
  // Colours the background, and leaves the items with that much of their opacity.
  void Reveal(const Engine::Color& background, float itemOpacity);

 private:
  void OnLateFrame() override;
  void Paint();

  Engine::Color background_;
  float itemOpacity_ = 1;
  Findables items_;
  Findables revealed_;  // with those found since, which must be seen on their way to the tray
};

}  // namespace HiddenObject
