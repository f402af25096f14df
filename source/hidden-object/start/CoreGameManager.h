#pragma once

#include "engine/scene/Shared.h"
#include "game-bridge/LoadableBehaviour.h"
#include "game-bridge/RoomID.h"
#include "hidden-object/core/player/PlayerRecord.h"

namespace HiddenObject {

// Loads the hidden-object part of the game while the program starts. Later it opens the level scene when the
// player wants to play a level, a quest or a challenge.
class CoreGameManager : public Vantorel::DataLoading::LoadableBehaviour,
                        public Engine::Single<CoreGameManager> {
 public:
  // Waits until the player's branch (the group in A/B tests) is known, and then loads the configuration. Both
  // steps have fallbacks, so loading also ends without a network.
  void Load() override;

  // True when the museum has loaded and the rewards at its start, such as the daily prize wheel, are
  // finished.
  bool OnMetagameLoadedAndIdleCalled = false;

  // Spare: cheats for developers. Nothing calls them at present.
  void SetCurrentLevel(int currLevel);
  void ResetShowChallengesAvailablePreference();
  void SetRoomAsFinished(RoomID roomID);
  void setEnergyTo8();
  void setUnlimitedEnergyTo1Minute();

 private:
  void OnCreate() override;
  void OnStart() override;

  void SubscribeToLevelRequests();
  void SubscribeToMuseumEvents();
  void SendDonationBoxEventsToAnalytics();
  void LoadConfiguration();
  void finishLoading(bool isUpgradeRequired);

  void OnMetagameGameStarting(bool isNewPlayerInMuseum);
  Engine::Routine OnMetagameLoaded();

  void LoadCoreGame(int levelIDX);
  void LoadQuestGame();
  void LoadRoomQuestGame();
  void LoadChallengeGame();
  static const Vantorel::RenovationGame::UserDataVO& SetActiveQuestOrChallenge(
      PlayerRecord::QuestOrChallengeFlag flagToSet);

  Engine::Subscription branchLoaded_, gameStarting_;
};

}  // namespace HiddenObject
