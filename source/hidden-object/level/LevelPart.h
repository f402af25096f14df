#pragma once

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"

namespace HiddenObject {

// What every part of a level has at hand. Whatever else a part works with is among its own members.
class LevelPart {
 protected:
  GameSO& game = Engine::Shared<GameSO>();
  TotalAndFoundSO& search = Engine::Shared<TotalAndFoundSO>();
  TutorialSO& lessonState = Engine::Shared<TutorialSO>();
  const ConfApi& conf = ConfApi::Instance();
  Engine::Ref<AudioManager> audio = AudioManager::Instance();
  Engine::Ref<MusicPlayer> music = MusicPlayer::Instance();
};

}  // namespace HiddenObject
