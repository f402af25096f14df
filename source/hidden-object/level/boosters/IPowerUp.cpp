/*
 * Runs a booster from Start() to stop(), which is called either from outside or when the motion
 * returned by Begin() ends. In between, OnFrame() passes changes of the level's pause state on to
 * that motion and to the sound.
 */
#include "hidden-object/level/boosters/IPowerUp.h"

namespace HiddenObject {

using namespace Engine;

void IPowerUp::Start(SceneView& scene, std::function<Findables()> itemsToFind, double durationSeconds) {
  // The items and the scene must be stored before Begin(), which may already use them.
  itemsToFind_ = std::move(itemsToFind);
  scene_ = scene;
  timer_ = Begin(durationSeconds).OnEnd([this] { stop(); });
}

void IPowerUp::stop() {
  if (!IsAlive()) return;
  layerChanges.UndoAll();
  End();
  StopSound();
  Self().Destroy();
  onPowerUpFinished.Raise();
}

Motion IPowerUp::StartTimer(double seconds) {
  // Real time doesn't follow the level's pause, so OnFrame() pauses this motion explicitly.
  return AddMotion(*this, seconds, nullptr).InRealTime();
}

void IPowerUp::PlaySoundWhileActive(AudioManager::PowerUpSound sound) {
  audio->playPowerSFX(sound);
}

void IPowerUp::PlaySoundWhileActive(AudioManager::SFX_LOOPS loop) {
  playsLoop_ = true;
  audio->playSFXLoop(loop);
  music->turnDown(false);
}

void IPowerUp::SetSoundPaused(bool isPaused) {
  if (playsLoop_) return isPaused ? audio->PausePwrUpLoop() : audio->resumePwrUpLoop();
  isPaused ? audio->pausePowerSFX() : audio->resumePowerSFX();
}

void IPowerUp::StopSound() {
  if (!playsLoop_) return audio->stopPowerSFX();
  audio->stopSFXLoop();
  music->turnUp(false);
}

void IPowerUp::OnFrame() {
  const bool isPaused = gameState.IsLevelPaused();
  // Goes on only in the frame in which the pause state changes, so nothing is paused or resumed
  // twice.
  if (std::exchange(isPaused_, isPaused) == isPaused) return;
  isPaused ? timer_.Pause() : timer_.Resume();
  SetSoundPaused(isPaused);
}

}  // namespace HiddenObject
