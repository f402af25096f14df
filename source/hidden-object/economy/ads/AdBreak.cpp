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
  Shared<GameSO>().showingAd.Take(*this);  // boosters run in real time
  Audio::SetVolume(SoundGroup::All, 0);
  KeepStill();
}

void AdBreak::KeepStill() {
  double& scale = World::Current().clock.scale;
  if (on_ && scale != 0) timeScale_ = std::exchange(scale, 0);
}

void AdBreak::End() {
  if (!std::exchange(on_, false)) return;
  World::Current().clock.scale = timeScale_;
  Audio::SetVolume(SoundGroup::All, volume_);
  Shared<GameSO>().showingAd.Release(*this);
}

}  // namespace HiddenObject
