/*
 * Plays the page's effects by animating their fields. Reveal and Burn ignore taps while their own
 * motion is still running.
 */
#include "app/gallery/EffectsPage.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/effects/Shine.h"

namespace App {

using namespace Engine;

// The shadow is gone after 0.4 seconds, stays away until second 2 and is back at 2.8.
void EffectsPage::Reveal() {
  if (revealing_.IsActive()) return;
  revealing_ = Sequence(*shadow)
                   .At(0, 0.4, [this](float progress) { shadow->amount = 1 - progress; })
                   .At(2, 0.8, [this](float progress) { shadow->amount = progress; })
                   .Play();
}

// The second loop runs backwards, so the picture is whole again at the end.
void EffectsPage::Burn() {
  if (burning_.IsActive()) return;
  burning_ = Animate(*fire, 0.f, 1.f, 1.8, [this](float amount) { fire->amount = amount; });
  burning_.Eased(Ease::Linear).Loops(2).BackAndForth();
}

void EffectsPage::Unlock() {
  auto& tones = *prize->Get<HueSaturationBrightness>();
  Animate(tones, 0.f, 1.f, 0.6, [&tones](float progress) {
    tones.saturation = progress;
    tones.brightness = Mix(0.6f, 1.f, progress);
  });
  PunchScale(*prize, 0.25f, 0.8, 4);
  prize->Get<Shine>()->Play();
  sparkles->Play();
}

}  // namespace App
