/*
 * Ties a looping sound to a component's enabled state and flashes texts, keeping one fade per
 * text.
 */
#include "hidden-object/presentation/kit/CountingEffects.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

void SoundOfCountingNumber::OnEnable() {
  if (auto* audio = AudioManager::Instance()) audio->playScoreLoop();
}

void SoundOfCountingNumber::OnDisable() {
  if (auto* audio = AudioManager::Instance()) audio->stopScoreLoop();
}

void SoundOfCountingNumber::Finish() {
  SetEnabled(false);
  Destroy();
}

void TextFlash::Play(Graphic& text) {
  TextFlash* flash = text.Self().Get<TextFlash>();
  if (!flash) flash = &text.Self().Add<TextFlash>();
  // Completing a running fade first restores the text's own colour. Otherwise a quick second flash
  // would take a half-faded colour as its end value.
  flash->fade_.Complete();
  flash->fade_ = ColorTo(text, text.color, 0.5).From(Color{});
}

}  // namespace HiddenObject
