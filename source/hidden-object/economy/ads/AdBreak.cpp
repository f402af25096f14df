/*
 * Stops the clock and silences the sound for a break, and restores both afterwards. Begin() stores
 * the old values, KeepGamePaused() holds the clock at 0 in between, and End() writes the values
 * back. The flag on_ makes a repeated Begin() or End() do nothing.
 */
#include "hidden-object/economy/ads/AdBreak.h"

#include "engine/audio/Audio.h"
#include "engine/scene/World.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

using namespace Engine;

namespace {

double& TimeScale() {
  return World::Current().clock.scale;
}

}  // namespace

void AdBreak::Begin() {
  if (std::exchange(on_, true)) return;
  // Needed if the clock already stands at 0. KeepGamePaused() then stores nothing, and End() would
  // restore the speed from an earlier break.
  timeScale_ = TimeScale();
  volume_ = Audio::GetVolume(SoundGroup::All);
  Shared<GameSO>().showingAd.SetFor(*this);  // pauses boosters, which ignore the time scale
  Audio::SetVolume(SoundGroup::All, 0);
  KeepGamePaused();
}

void AdBreak::KeepGamePaused() {
  // If a level sets the scale to 1 during the break, 1 becomes the value that End() restores.
  if (on_ && TimeScale() != 0) timeScale_ = std::exchange(TimeScale(), 0);
}

void AdBreak::End() {
  if (!std::exchange(on_, false)) return;
  TimeScale() = timeScale_;
  Audio::SetVolume(SoundGroup::All, volume_);
  Shared<GameSO>().showingAd.ClearFor(*this);
}

}  // namespace HiddenObject
