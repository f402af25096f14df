#pragma once

#include "engine/scene/Shared.h"
#include "game-bridge/LoadableBehaviour.h"
#include "game-bridge/RoomID.h"
#include "game-bridge/UserDataVO.h"

namespace HiddenObject {

// Starts the hidden-object half as one of the launch's loaders, and turns requests to play into a loaded
// level. What it shows in the museum is in presentation/museum-side.
class CoreGameManager : public Vantorel::DataLoading::LoadableBehaviour,
                        public Engine::Single<CoreGameManager> {
 public:
  // Waits for the player's branch, then for the configuration; both come in the end.
  void Load() override;

  bool OnMetagameLoadedAndIdleCalled = false;  // the pre-game routine has ended

  // For developers.
  void SetCurrentLevel(int currLevel);

  // Spare: nothing calls these at present.
  void ResetShowChallengesAvailablePreference();
  void SetRoomAsFinished(RoomID roomID);
  void setEnergyTo8();
  void setUnlimitedEnergyTo1Minute();

 private:
  using Track = bool Vantorel::RenovationGame::UserDataVO::*;

  void OnCreate() override;
  void OnStart() override;

  void LoadConfiguration();
  void finishLoading(bool isUpgradeRequired);

  void OnMetagameGameStarting(bool newGame);
  Engine::Routine OnMetagameLoaded();

  void LoadCoreGame(int levelIDX);
  void LoadQuestGame();
  void LoadRoomQuestGame();
  void LoadChallengeGame();
  static const Vantorel::RenovationGame::UserDataVO& SwitchTo(Track track);

  Engine::Subscription branchLoaded_, gameStarting_;
};

}  // namespace HiddenObject
