/*
 * Takes the museum's place on the game bridge, so that levels run without it. OnCreate answers the
 * bridge's requests to save data and to leave a level, and OnStart prepares sound, configuration
 * and texts before it starts Launch. Launch lets CoreGameManager finish first and then replays the
 * museum's start. The flag ready_ joins this launch with GoToLevel, which may begin earlier and
 * then waits.
 */
#include "hidden-object/start/HOGGameWrapper.h"

#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"
#include "hidden-object/presentation/transition/Loader.h"
#include "hidden-object/start/CoreGameManager.h"
#include "utils/WaitForResult.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;

void HOGGameWrapper::OnCreate() {
  Shared<GameSO>().standaloneMode = true;
  auto& museum = RenovationGameApi::Metagame();
  museum.RequestDataSave.Subscribe(*this, [](const GameData& record) {
    Preferences::SetText(kRecordKey, std::string(record.begin(), record.end()));
  });
  museum.ReturnToMetagameRequested.Subscribe(*this, [] { World::Current().LoadScene(kStartScene); });
}

void HOGGameWrapper::OnStart() {
  AudioManager::Instance()->initSFX();
  MusicPlayer::Instance()->init();
  ConfApi::Instance().LoadSavedData();
  Localisation::init();
  StartRoutine(Launch());
}

Routine HOGGameWrapper::Launch() {
  CoreGameManager::Instance()->Load();
  co_await Until([] { return CoreGameManager::Instance()->Completed; });

  const bool hasSucceeded = co_await SimulateMuseumStart();
  ready_ = hasSucceeded;
}

Routine HOGGameWrapper::SimulateMuseumStart() {
  auto& museum = RenovationGameApi::Metagame();
  const std::string savedPlayer = Preferences::GetText(kRecordKey);
  const bool newGame = savedPlayer.empty();
  // A new player has no stored record, so nothing is loaded and the steps below run with newGame
  // set to true.
  if (!newGame) museum.TriggerGameDataLoaded(GameData(savedPlayer.begin(), savedPlayer.end()));
  museum.SignalGameLoad(newGame);
  co_await museum.RunPregameRoutines(newGame);
  museum.SignalGameLoadedAndIdle();
}

void HOGGameWrapper::LoadHOGScene() {
  // A second request while the routine runs is ignored, so the level is not requested twice.
  if (!IsGoingToLevel()) goingToLevel_ = StartRoutine(GoToLevel());
}

Routine HOGGameWrapper::GoToLevel() {
  // Shared ownership keeps the object alive for the curtain callback as well as for this routine.
  const auto closed = std::make_shared<Zelbrook::Utils::WaitForContinue>();
  Loader::Instance()->SlideCurtainsIn([closed] { closed->Continue(); });
  co_await closed;
  co_await Until([this] { return ready_; });
  RenovationGameApi::Gameplay().RequestGameplayLevel(metagame::Api::GetLevel());
}

}  // namespace HiddenObject
