/*
 * Plays levels through the interface that the museum uses and checks what comes back: balances,
 * requested saves and the local save file. Each test opens a start panel with the fixture's
 * balances, requests another level through Gameplay(), waits for the first one to be replaced, and
 * then plays. The 30 energy and 1000 coins of the fixture are the base of many expected numbers.
 */
#include "app/SimpleMuseumTest.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "hidden-object/core/state/Consts.h"
#include "museum/data/MuseumData.h"
#include "museum/data/save/Base64.h"
#include "museum/data/save/LocalSave.h"
#include "museum/data/save/Progression.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using namespace Vantorel::RenovationGame;
using namespace std::chrono_literals;
using enum CurrencyType;
using metagame::Api;

TEST_F(SimpleMuseumTest, ALevelUsesAndIncreasesTheMuseumsBalances) {
  OpenStartPanelOfMuseumLevel(0);
  // The coins in Preferences have to stay as they are, because this level earns coins for the
  // museum's balance.
  const int ownCoins = Preferences::GetInt(Consts::COINS);
  int remoteSaves = 0;
  Metagame().RequestRemoteSave.Subscribe(*ads, [&] { ++remoteSaves; });
  RenovationGameApi::Gameplay().RequestGameplayLevel(0);
  WaitForNextLevel();
  EXPECT_FALSE(player->WaitFor("Panel/Home").Get<Button>()->interactable)
      << "the player can't leave before the first level is won";

  CurrencyOf(CurrentLevel).SetCurrentBalance(11);
  RenovationGameApi::Gameplay().RequestGameplayLevel(11);
  WaitForNextLevel();
  player->StartLevel();
  EXPECT_EQ(Balance(LivesOrEnergy), 25);
  FinishLevelWithScore(20000);
  player->Wait(3);
  // Counted since the subscription, so requesting two levels and winning one leads to a single
  // remote save.
  EXPECT_EQ(remoteSaves, 1);
  player->Press("DoubleStars");
  player->Wait(5);
  // The win gives 3 stars, doubled to 6, on top of the fixture's 1. The coins rise from 1000 by
  // 40.
  EXPECT_EQ(TextOf("HUD/Stars/Amount") + " " + TextOf("HUD/Coins/Amount"), "7 1,040");
  player->LeaveResultPanel();
  EXPECT_EQ(Balance(CurrentLevel), 12);
  EXPECT_EQ(Balance(Progression), 7);
  EXPECT_EQ(Balance(PrimaryCurrency), 1040);
  EXPECT_EQ(Preferences::GetInt(Consts::COINS), ownCoins);
}

TEST_F(SimpleMuseumTest, ALevelsRewardsAreSavedBeforeTheyAreShown) {
  using namespace Vantorel::Museum;
  OpenStartPanelOfMuseumLevel(11);
  InitializeMuseumData();
  Progression::StartWithoutLoadingSave();
  // Set after the museum's data has been initialised, so that the level starts from these values.
  CurrencyOf(CurrentLevel).SetCurrentBalance(11);
  CurrencyOf(LivesOrEnergy).SetCurrentBalance(30);
  RenovationGameApi::Gameplay().RequestGameplayLevel(11);
  WaitForNextLevel();
  player->StartLevel();
  FinishLevelWithScore(20000);

  const SaveFile save = LocalSave::ReadNewestSave().save.value();
  // The 3 stars and 40 coins are the gain of this win. Of 30 energy 25 are left, and the level
  // rises from 11 to 12.
  EXPECT_THAT(save.CurrencyValues, testing::ElementsAre(3, 40, 25, 12));
  EXPECT_EQ(DecodeBase64(save.CoreGameDataBase64), Metagame().CachedGameData());
}

TEST_F(SimpleMuseumTest, AChallengeRewardExtendsUnlimitedEnergy) {
  OpenStartPanelOfMuseumLevel(11);
  TimeChallengeManager::Instance().currentChallenge = {.reward = {{2, "unlimitedEnergy"}},
                                                       .levels = {AssetsManager::Instance().levels[0]}};
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.ch_NumScenes = 1; });
  Api::CommitSave();
  CurrencyOf(LivesOrEnergy).SetCurrentBalance(0);
  // With a balance of 0, the level starts on unlimited time. This hour and the 2 of the reward
  // make the 3 hours expected below; rounding absorbs the time spent playing.
  CurrencyOf(LivesOrEnergy).GiveUnlimitedTime(3600);
  RenovationGameApi::Gameplay().RequestChallengeLevelPlay();
  WaitForNextLevel();
  player->StartLevel();
  FinishLevelWithScore(20000);
  EXPECT_EQ(std::chrono::round<std::chrono::hours>(CurrencyOf(LivesOrEnergy).TimeUntilUnlimitedEnds()), 3h);
  // The save already has the result before the rewards are claimed.
  EXPECT_TRUE(saves.back().ch_Completed);
  EXPECT_EQ(saves.back().ch_Played, 1);
  player->ClaimRewards();
  player->LeaveResultPanel();
  EXPECT_TRUE(PlayContext::Current().IsMainTrackLevel(11));
}

}  // namespace
