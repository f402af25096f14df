#pragma once

#include "engine/canvas/Image.h"

namespace Vantorel::Modelling {

// Shows in a tool whether the function of a key is switched on, and flashes when the key is pressed.
class KeyPrompt : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> BackgroundSprite;
  Engine::Color OffColor, OnColor, FlashColor;
  FIELDS(BackgroundSprite, OffColor, OnColor, FlashColor)

  void Set(bool value, bool flash);
  void Toggle() { Set(!isOn_, true); }
  METHODS(Toggle)

 private:
  void OnFrame() override;

  Engine::Color color_{0, 0, 0, 0};
  bool isOn_ = false;
};

}  // namespace Vantorel::Modelling
