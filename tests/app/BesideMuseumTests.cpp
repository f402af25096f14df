/*
 * Plays levels that a museum has asked for, and checks what goes in and out of its currencies and
 * its saves. OpenMuseum sets the balances and subscribes to the save requests, so it has to be
 * called before a level is requested. A request replaces the level on the screen, and
 * AwaitAnotherLevel waits for that before the test begins the new one. Two small classes stand in
 * for the quests and the end reward, so that a test knows the rewards and decides when they are
 * claimed.
 */
#include "app/PanelTest.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/later/QuestManager.h"
#include "hidden-object/core/later/TimeChallengeManager.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/Consts.h"
#include "hidden-object/level/panels/complete/EndRewardScreen.h"
#include "museum/data/MuseumData.h"
#include "museum/data/save/Base64.h"
#include "museum/data/save/Progression.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using namespace Vantorel::RenovationGame;
using namespace std::chrono_literals;
using enum CurrencyType;
using metagame::Api;

constexpr int kSofa = 512;

// One room quest of two scenes.
struct RoomQuests : QuestManager {
  Quest quest{.name = "The attic",
              .scenes = {AssetsManager::Instance().levels[0], AssetsManager::Instance().levels[1]},
              .rewards = {{2, "hint"}, {70, "coins"}, {10, "energy"}, {kSofa, "customFurniture"}}};

  const Quest* currentQuest() const override { return &quest; }
  int GetNumScenes() override { return 2; }
  const LevelConfigVO* getCurrentLevelConfig(int level, bool) override { return &quest.scenes.at(level); }
  std::vector<TimeChallengeReward> GetRewardsForCurrentQuest(bool) const override { return quest.rewards; }
  bool IncreaseRoomQuestLevel(UserDataVO& record) override {
    // 0 becomes 1 and the quest goes on. 1 becomes 0, which ends the quest and makes this return
    // true. The record is saved in both cases.
    record.rq_Level = (record.rq_Level + 1) % 2;
    record.rq_IsOn = record.rq_Level != 0;
    Api::SaveUserData(record);
    return !record.rq_IsOn;
  }
};

// Keeps the claim instead of calling it, so that a test can look at the time before the rewards
// are claimed.
struct WaitingClaim : EndRewardScreen {
  std::string name;
  Action claim;

  void Show(RectNode&, const Settlement& settled, Action onClaimed) override {
    name = settled.endReward->name;
    claim = std::move(onClaimed);
  }
};

// Levels that a museum asks for: it has the balances, and is given the record to save.
class BesideMuseum : public PanelTest {
 protected:
  void OpenMuseum(int level) {
    Open(level);
    const std::pair<CurrencyType, int> balances[]{
        {Progression, 1}, {CurrentLevel, level}, {LivesOrEnergy, 30}, {PrimaryCurrency, 1000}};
    for (const auto& [type, balance] : balances) {
      Museum().SetCurrencyActive(std::make_shared<Currency>(EnumText(type), type));
      Owned(type).SetCurrentBalance(balance);
    }
    Template::Load("ui/UserInterface")->Copy(World::Current().Root());
    Museum().RequestDataSave.Subscribe(*ads, [this](const GameData& data) {
      JsonReader("The save").Read(Json::parse(data), saves.emplace_back());
    });
  }

  void AwaitAnotherLevel() {
    // The Ref turns false when the old level is gone. Without this wait, a start panel of the old
    // level could be taken for the new one.
    const Ref level(HOGGame::Instance());
    driver->WaitUntil("the level to end", [&] { return !level; });
    driver->AwaitStartPanel();
  }

  static MetagameApi& Museum() { return RenovationGameApi::Metagame(); }
  static Currency& Owned(CurrencyType type) { return *Museum().TryGetCurrency(type); }
  static int Balance(CurrencyType type) { return Owned(type).CurrentBalance(); }

  std::vector<UserDataVO> saves;
};

TEST_F(BesideMuseum, ALevelIsPaidFromItsCurrenciesAndIntoThem) {
  OpenMuseum(0);
  // These coins of the game itself must not change, because beside a museum the payment goes to
  // PrimaryCurrency.
  const int ownCoins = Preferences::GetInt(Consts::COINS);
  int remoteSaves = 0;
  Museum().RequestRemoteSave.Subscribe(*ads, [&] { ++remoteSaves; });
  RenovationGameApi::Gameplay().RequestGameplayLevel(0);
  AwaitAnotherLevel();
  EXPECT_FALSE(driver->WaitFor("Panel/Home").Get<Button>()->interactable) << "the first level comes first";

  Owned(CurrentLevel).SetCurrentBalance(11);
  RenovationGameApi::Gameplay().RequestGameplayLevel(11);
  AwaitAnotherLevel();
  driver->Begin();
  EXPECT_EQ(Balance(LivesOrEnergy), 25);
  Finish(20000);
  driver->Wait(3);
  EXPECT_EQ(remoteSaves, 1);
  driver->Press("DoubleStars");
  driver->Wait(5);
  // Doubling applies to the 3 stars alone: 1 + 2 * 3 = 7, but 1000 + 40 = 1,040.
  EXPECT_EQ(TextOf("HUD/Stars/Amount") + " " + TextOf("HUD/Coins/Amount"), "7 1,040");
  driver->GoHome();
  EXPECT_EQ(Balance(CurrentLevel), 12);
  EXPECT_EQ(Balance(Progression), 7);
  EXPECT_EQ(Balance(PrimaryCurrency), 1040);
  EXPECT_EQ(Preferences::GetInt(Consts::COINS), ownCoins);
}

TEST_F(BesideMuseum, WhatALevelPaysIsInTheMuseumsSaveBeforeItIsShown) {
  using namespace Vantorel::Museum;
  OpenMuseum(11);
  StartMuseumData();
  Progression::SkipLoad();
  Owned(CurrentLevel).SetCurrentBalance(11);
  Owned(LivesOrEnergy).SetCurrentBalance(30);
  RenovationGameApi::Gameplay().RequestGameplayLevel(11);
  AwaitAnotherLevel();
  driver->Begin();
  Finish(20000);

  // The file is read straight after Finish, with no wait for the panels, so the save has to be
  // written by then.
  const SaveFile save = ReadSave::FromText(ReadText(DataFolder() / "progress.json").value(), "").save.value();
  // Stars and coins were not set again above, so the save shows just what the level pays: 3 and
  // 40. Energy is 30 - 5 = 25, and the level goes from 11 to 12.
  EXPECT_THAT(save.CurrencyValues, testing::ElementsAre(3, 40, 25, 12));
  EXPECT_EQ(Base64::Decode(save.CoreGameDataBase64), Museum().CachedGameData());
}

TEST_F(BesideMuseum, ARoomQuestEndsWithItsRewardsAndLeadsToItsDecor) {
  OpenMuseum(11);
  Provide<QuestManager, RoomQuests>();
  auto& screen = Provide<EndRewardScreen, WaitingClaim>();
  std::vector<int> unlocked, visited;
  Museum().RewardFurnitureUnlocked = [&](int model) { return unlocked.push_back(model), true; };
  Museum().GotoRewardFurnitureRequested = [&](int model) { return visited.push_back(model), true; };
  const int hints = Api::GetBoosterCount(PowerUpType::HINT);
  RenovationGameApi::Gameplay().RequestRoomQuestLevelPlay();
  AwaitAnotherLevel();
  driver->Begin();
  Finish(20000);
  // One of two scenes is done, so no reward may be offered yet.
  EXPECT_FALSE(screen.claim);
  driver->Press("Continue");
  AwaitAnotherLevel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Quest level 2 of 2");
  Picture("start-quest");

  driver->Begin();
  // Drops the saves up to here, which rightly hold neither the reward nor the ended quest.
  saves.clear();
  Finish(20000);
  EXPECT_FALSE(saves.empty());
  for (const UserDataVO& saved : saves) {
    EXPECT_EQ(std::tuple(saved.NumHints, saved.rq_Played, saved.rq_Level), std::tuple(hints + 2, 1, 0))
        << "no save holds half of it";
  }
  // Each of the two scenes pays 40 coins and costs 5 energy, and the quest adds 70 coins and 10
  // energy. The main level and the stars do not move.
  EXPECT_EQ(Balance(PrimaryCurrency), 1000 + 2 * 40 + 70);
  EXPECT_EQ(Balance(LivesOrEnergy), 30 - 2 * 5 + 10);
  EXPECT_EQ(std::pair(Balance(CurrentLevel), Balance(Progression)), std::pair(11, 1));
  EXPECT_EQ(unlocked, std::vector{kSofa});

  driver->Wait(1);
  EXPECT_EQ(screen.name, "The attic");
  EXPECT_FALSE(driver->Find("LevelCompletePanel")) << "until the rewards are claimed";
  screen.claim();
  driver->Wait(1.5);
  Picture("complete-quest");
  EXPECT_EQ(TextOf("Card/Ribbon/Title"), "Room Quest Completed");
  Picture("unlock-decor");
  driver->Press("Card/Action");
  driver->AwaitHome();
  driver->WaitUntil("the way to the decor", [&] { return !visited.empty(); });
  EXPECT_EQ(visited, std::vector{kSofa});
}

TEST_F(BesideMuseum, AChallengeAddsToUnlimitedEnergyWhichPlaysForFree) {
  OpenMuseum(11);
  TimeChallengeManager::Instance().currentChallenge = {.reward = {{2, "unlimitedEnergy"}},
                                                       .levels = {AssetsManager::Instance().levels[0]}};
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.ch_NumScenes = 1; });
  Api::Commit();
  // With a balance of 0, the level can start only on unlimited time.
  Owned(LivesOrEnergy).SetCurrentBalance(0);
  Owned(LivesOrEnergy).GiveUnlimitedTime(3600);
  RenovationGameApi::Gameplay().RequestChallengeLevelPlay();
  AwaitAnotherLevel();
  driver->Begin();
  Finish(20000);
  // The hour given above and the reward of 2 hours make 3. Some of it has run out during the
  // level, hence the rounding.
  EXPECT_EQ(std::chrono::round<std::chrono::hours>(Owned(LivesOrEnergy).TimeUntilUnlimitedEnds()), 3h);
  EXPECT_TRUE(saves.back().ch_Completed);
  EXPECT_EQ(saves.back().ch_Played, 1);
  driver->GoHome();
  EXPECT_TRUE(PlayContext::Current().IsMainLevel(11));
}

}  // namespace
