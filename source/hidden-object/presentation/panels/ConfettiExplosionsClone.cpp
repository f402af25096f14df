/*
 * Runs several endless routines side by side. Each waits for a random time, shows a copy of the
 * burst at a random place with a sound, and starts over.
 */
#include "hidden-object/presentation/panels/ConfettiExplosionsClone.h"

#include "engine/base/Random.h"
#include "engine/canvas/Particles.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

void ConfettiExplosionsClone::OnCreate() {
  img->SetColor({0, 0, 0, darkeningAlpha});
  img->SetEnabled(darkeningAlpha > 0);
}

void ConfettiExplosionsClone::OnStart() {
  if (autoStart) StartConfettiSFX();
}

void ConfettiExplosionsClone::StartConfettiSFX() {
  // With 3 routines and waits of 0.6 to 1.6 seconds, about 3 / 1.1 = 2.7 bursts appear per second.
  // Calling this again without stopping adds more routines to the running ones.
  for (int i = 0; i < numOfExplosions; ++i) StartRoutine(CreateConfettiBursts());
}

Routine ConfettiExplosionsClone::CreateConfettiBursts() {
  Random& random = Shared<Random>();
  while (true) {
    co_await Seconds{random.Between(spawnRateMin, spawnRateMax)};
    auto& confetti = burst->Copy<Particles>(Self());
    confetti.Self().SetAnchor({random.Between(0.2f, 0.8f), random.Between(0.2f, 0.8f)});
    // Without this, finished bursts would pile up for as long as the routines run.
    confetti.onFinished.Subscribe(confetti, [&confetti] { confetti.Self().Destroy(); });
    if (auto* audio = AudioManager::Instance()) audio->PlayFireworksSFX(volumeReduction);
  }
}

}  // namespace HiddenObject
