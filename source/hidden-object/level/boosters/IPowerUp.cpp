#include "hidden-object/level/boosters/IPowerUp.h"

namespace HiddenObject {

using namespace Engine;

void IPowerUp::Start(SceneView& scene, std::function<Findables()> itemsToFind, double seconds) {
  itemsToFind_ = std::move(itemsToFind);
  scene_ = scene;
  timer_ = Begin(seconds).OnEnd([this] { stop(); });
}

void IPowerUp::stop() {
  if (!IsAlive()) return;
  guard.Restore();
  End();
  EndSound();
  Self().Destroy();
  onPowerUpFinished.Raise();
}

void IPowerUp::PlayAlong(AudioManager::PW_SFX sound) {
  audio->playPowerSFX(sound);
}

void IPowerUp::PlayAlong(AudioManager::SFX_LOOPS loop) {
  loops_ = true;
  audio->playSFXLoop(loop);
  music->turnDown(false);
}

void IPowerUp::HoldSound(bool held) {
  if (loops_) return held ? audio->PausePwrUpLoop() : audio->resumePwrUpLoop();
  held ? audio->pausePowerSFX() : audio->resumePowerSFX();
}

void IPowerUp::EndSound() {
  if (!loops_) return audio->stopPowerSFX();
  audio->stopSFXLoop();
  music->turnUp(false);
}

void IPowerUp::OnFrame() {
  const bool held = game.IsHeldStill();
  if (std::exchange(held_, held) == held) return;
  held ? timer_.Pause() : timer_.Resume();
  HoldSound(held);
}

}  // namespace HiddenObject
