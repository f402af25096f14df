#include "hidden-object/economy/ads/AdBreak.h"

#include "engine/audio/Audio.h"
#include "engine/scene/World.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

using namespace Engine;

void AdBreak::Begin() {
  if (std::exchange(on_, true)) return;
  timeScale_ = GameClock().scale;
  volume_ = Audio::GetVolume(SoundGroup::All);
  Audio::SetVolume(SoundGroup::All, 0);
  KeepStill();
}

void AdBreak::KeepStill() {
  if (!on_) return;
  if (double& scale = World::Current().clock.scale; scale != 0) timeScale_ = std::exchange(scale, 0);
  Shared<GameSO>().showingPopUp.Take(*this);  // boosters run in real time
}

void AdBreak::End() {
  if (!std::exchange(on_, false)) return;
  World::Current().clock.scale = timeScale_;
  Audio::SetVolume(SoundGroup::All, volume_);
  Shared<GameSO>().showingPopUp.Release(*this);
}

}  // namespace HiddenObject
