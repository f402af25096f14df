/*
 * Fades a sprite towards its on or off colour, starting from the flash colour after a flash.
 */
#include "museum/modelling/spare/KeyPrompt.h"

namespace Vantorel::Modelling {

void KeyPrompt::Set(bool value, bool flash) {
  isOn_ = value;
  if (flash) color_ = FlashColor;
}

void KeyPrompt::OnFrame() {
  constexpr float kFadePerFrame = 0.04f;
  // Each frame covers 4% of the remaining difference, so about half is left after 17 frames.
  color_ = Engine::Mix(color_, isOn_ ? OnColor : OffColor, kFadePerFrame);
  if (BackgroundSprite) BackgroundSprite->SetColor(color_);
}

}  // namespace Vantorel::Modelling
