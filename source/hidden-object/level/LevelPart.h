#pragma once

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"

namespace HiddenObject {

// Base class for the parts of a level, such as the tray and the clock. It contains the shared state,
// configuration and sound that they need.
class LevelPart {
 protected:
  GameSO& gameState = Engine::Shared<GameSO>();
  TotalAndFoundSO& search = Engine::Shared<TotalAndFoundSO>();
  TutorialSO& tutorialState = Engine::Shared<TutorialSO>();
  const ConfApi& conf = ConfApi::Instance();
  Engine::Ref<AudioManager> audio = AudioManager::Instance();
  Engine::Ref<MusicPlayer> music = MusicPlayer::Instance();
};

}  // namespace HiddenObject
