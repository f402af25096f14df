/*
 * Starts the game, waits up to 30 seconds for the launch to finish, and can give the player a
 * known level and number of coins.
 */
#include "app/StoreTest.h"

#include "hidden-object/core/player/Api.h"
#include "hidden-object/start/HOGGameWrapper.h"

using HiddenObject::HOGGameWrapper;
using HiddenObject::metagame::Api;

void StoreTest::LaunchGame() {
  Start();
  player->WaitUntil("the launch", [] { return HOGGameWrapper::Instance()->HasLaunchFinished(); }, 30);
  Services::LocalSettings::Current().rewardedAdSeconds = 0.5;
  player->Wait(0.6);
}

void StoreTest::LaunchGameWithCoins() {
  LaunchGame();
  Api::SetLevel(kLevel);
  Api::SetCoins(kCoins);
  // Committed, so that a later LaunchGame in the same test finds these values.
  Api::CommitSave();
}
