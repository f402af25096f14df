#include "app/DataFolderSnapshotRecorder.h"
#include "app/MuseumTest.h"
#include "engine/files/Files.h"
#include "engine/scene/Calendar.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/player/Boosters.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/launch/DailyRewardsManager.h"
#include "museum/world/donations/DonationBox.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using HiddenObject::metagame::Api;

// The player's energy is slowly refilled while a test runs. So that this doesn't affect comparisons,
// EnergyIgnoringRefillDuringTest() returns 99 for all lower values. A test is too short for a refill to 100.
constexpr int kHighestEnergyAfterRefill = 99;

int EnergyIgnoringRefillDuringTest() {
  return std::max(Api::GetEnergy(), kHighestEnergyAfterRefill);
}

// Rounds down to hundreds, because the donation box gets a few coins while a test runs.
int DonatedCoinsIgnoringIncreaseDuringTest() {
  return DonationBox::Instance()->coinsAmount() / 100 * 100;
}

struct PlayerProgress {
  int level, coins, stars, energy, boosters, tasks, boughtFurnitureDesigns, claimedDailyRewards, donatedCoins;
  bool hasEndlessEnergy;

  static PlayerProgress Current() {
    int boosters = 0;
    for (const auto& booster : HiddenObject::kBoosters) boosters += Api::GetBoosterCount(booster.type);
    return {
        .level = Api::GetLevel(),
        .coins = Api::GetCoins(),
        .stars = Api::GetStars(),
        .energy = EnergyIgnoringRefillDuringTest(),
        .boosters = boosters,
        .tasks = TaskManager::CompletedTaskCount(),
        .boughtFurnitureDesigns = static_cast<int>(Progression::Current().PremiumModelGroupsUnlocked.size()),
        .claimedDailyRewards = DailyRewardsManager::Instance()->Data.ClaimedRewardStreak,
        .donatedCoins = DonatedCoinsIgnoringIncreaseDuringTest(),
        .hasEndlessEnergy = BalanceManager::TryGetCurrency("energy")->IsUnlimited()};
  }
  bool operator==(const PlayerProgress&) const = default;
  friend std::ostream& operator<<(std::ostream& out, const PlayerProgress& has) {
    return out << fmt::format(
               "level {}, {} coins, {} stars, {} energy, {} boosters, {} tasks, {} looks, {} days, {} "
               "hundred donated",
               has.level, has.coins, has.stars, has.energy, has.boosters, has.tasks,
               has.boughtFurnitureDesigns, has.claimedDailyRewards, has.donatedCoins / 100);
  }
};

// A template argument for DataFolderSnapshotRecorder, which copies the data folder in each frame. With this
// class, the recorder doesn't store the player's progress, because during a task the player's current stars
// and coins differ from the saved ones.
struct ProgressNotRecorded {
  static ProgressNotRecorded Current() { return {}; }
  bool operator==(const ProgressNotRecorded&) const = default;
};
using SnapshotRecorder = DataFolderSnapshotRecorder<ProgressNotRecorded>;

class MuseumKillTest : public MuseumTest {
 protected:
  MuseumKillTest() { withPictures = false; }

  // Calls the function and takes a snapshot of the data folder in each frame. Of consecutive snapshots with
  // the same save, only the first one is kept.
  void TakeSnapshotsDuring(const std::function<void()>& action) {
    ASSERT_TRUE(Api::CommitSave());
    progressBefore = PlayerProgress::Current();
    auto& recorder = World::Current().Root().AddChild("DataFolderRecorder").Add<SnapshotRecorder>();
    recorder.dataFolder = dataFolder = DataFolder();
    recorder.TakeSnapshot();
    action();
    progressAfter = PlayerProgress::Current();
    snapshots = recorder.snapshots;
    RemoveSnapshotsWithUnchangedSave();
  }

  void RemoveSnapshotsWithUnchangedSave() {
    const auto saveIn = [&](const SnapshotRecorder::Snapshot& snapshot) { return LatestSaveIn(snapshot); };
    const auto repeatedSaves = std::ranges::unique(snapshots, {}, saveIn);
    snapshots.erase(repeatedSaves.begin(), repeatedSaves.end());
  }

  // Returns the text of the latest save. It is in the preferences until it has been written to its own file.
  std::string LatestSaveIn(const SnapshotRecorder::Snapshot& snapshot) const {
    const Json preferences = ParseJson(snapshot.files.at(dataFolder / "preferences.json"));
    const auto unfiled = preferences.find("progress.unfiled");
    return unfiled != preferences.end() ? unfiled->get<std::string>()
                                        : snapshot.files.at(dataFolder / "progress.json");
  }

  void RestartFrom(const SnapshotRecorder::Snapshot& snapshot) {
    Quit();
    snapshot.RestoreTo(dataFolder);
    ResumeGame();
  }

  // Starts the game from each snapshot, as if it had been killed at that moment. Returns the progress after
  // these starts, without consecutive duplicates.
  std::vector<PlayerProgress> ProgressAfterRestarts() {
    std::vector<PlayerProgress> progressAfterRestarts;
    for (const SnapshotRecorder::Snapshot& snapshot : snapshots) {
      RestartFrom(snapshot);
      const PlayerProgress progress = PlayerProgress::Current();
      if (progressAfterRestarts.empty() || progressAfterRestarts.back() != progress)
        progressAfterRestarts.push_back(progress);
    }
    return progressAfterRestarts;
  }

  std::filesystem::path dataFolder;
  std::vector<SnapshotRecorder::Snapshot> snapshots;
  PlayerProgress progressBefore{}, progressAfter{};
};

TEST_F(MuseumKillTest, TheRewardsOfALevelAreSavedTogether) {
  StartAtTask("Lay a new floor", 11, 0);
  TakeSnapshotsDuring([&] { player->PlayNextLevel(); });
  PlayerProgress begun = progressBefore;
  begun.energy = kHighestEnergyAfterRefill;
  EXPECT_EQ(progressAfter.stars, 3);
  EXPECT_EQ(ProgressAfterRestarts(), (std::vector{progressBefore, begun, progressAfter}));
}

TEST_F(MuseumKillTest, AWonLevelCountsEvenIfItsTaskIsInterrupted) {
  StartAtTask("Find the missing fossils", 11, 3);
  int coinsAfterLevel = 0;
  TakeSnapshotsDuring([&] {
    BeginTask("Find the missing fossils");
    player->ReactToScreensUntil("the level's pay", [] { return Api::GetLevel() == 12; });
    coinsAfterLevel = Api::GetCoins();
    player->ReactToScreensUntilIdle();
  });
  PlayerProgress begun = progressBefore;
  begun.energy = kHighestEnergyAfterRefill;
  PlayerProgress won = begun;
  won.level = 12, won.stars = 6, won.coins = coinsAfterLevel;
  EXPECT_EQ(std::pair(progressAfter.stars, progressAfter.tasks), std::pair(3, progressBefore.tasks + 1));
  EXPECT_EQ(ProgressAfterRestarts(), (std::vector{progressBefore, begun, won, progressAfter}));
}

TEST_F(MuseumKillTest, ATaskAndItsPriceAreSavedTogether) {
  StartAtTask("Let there be light", 11, 3);
  Api::SetCoins(1000);
  TakeSnapshotsDuring([&] {
    BeginTask("Let there be light");
    player->ReactToScreensUntil("the choice", [&] { return player->Find("Choice/Confirm"); });
    player->Wait(0.5);
    player->ChooseFurniture(2);
    player->ReactToScreensUntilIdle();
  });
  EXPECT_EQ(std::tuple(progressAfter.stars, progressAfter.boughtFurnitureDesigns), std::tuple(1, 1));
  EXPECT_LT(progressAfter.coins, progressBefore.coins);
  EXPECT_EQ(ProgressAfterRestarts(), (std::vector{progressBefore, progressAfter}));
}

TEST_F(MuseumKillTest, ThePrizeOfADayIsPaidOnce) {
  StartAtTask("End the Day", 11, 0);
  TakeSnapshotsDuring([&] { player->DoNextTask(); });
  const auto isPrizeOnDisk = [&](const SnapshotRecorder::Snapshot& snapshot) {
    RestartFrom(snapshot);
    return PlayerProgress::Current() != progressBefore;
  };
  ASSERT_NE(std::ranges::find_if(snapshots, isPrizeOnDisk), snapshots.end());
  ASSERT_EQ(TaskManager::CompletedTaskCount(), progressBefore.tasks);

  player->ReactToScreensUntilIdle();
  player->DoNextTask();
  EXPECT_EQ(PlayerProgress::Current(), progressAfter);
}

TEST_F(MuseumKillTest, TheGiftAfterAnAbsenceIsPaidOnce) {
  StartAtTask("Lay a new floor", 11, 0);
  Shared<Calendar>().offset -= std::chrono::days(3);
  ASSERT_TRUE(Api::CommitSave());
  ResumeGame();
  TakeSnapshotsDuring([&] { player->ReactToScreensUntilIdle(); });
  EXPECT_GT(progressAfter.coins, progressBefore.coins);
  for (const SnapshotRecorder::Snapshot& snapshot : snapshots) {
    RestartFrom(snapshot);
    player->ReactToScreensUntilIdle();
    EXPECT_EQ(PlayerProgress::Current(), progressAfter);
  }
}

TEST_F(MuseumKillTest, AClaimedGiftIsPaidOnce) {
  StartAtTask("Lay a new floor", 11, 0);
  HiddenObject::PlayerRecord::Instance().Change([](auto& record) { record.DonationBoxUnlocked = true; });
  DonationBox::Instance()->Init();
  RenovationGame::RenovationGameApi::Metagame().SetDonationCoinsRequested.Raise(1000);
  DailyRewardsManager::Instance()->Data = {3, 2};  // the next daily rewards are coins and energy
  for (const char* screen : {"DailyRewardsOverlay", "DonationBox"}) {
    SCOPED_TRACE(screen);
    TakeSnapshotsDuring([&] {
      Zelbrook::Vtui::VtUserInterface::Instance()->TriggerOpen(screen);
      player->Wait(1);
      player->Press("Frame/Claim");
      player->ReactToScreensUntilIdle();
    });
    EXPECT_GT(progressAfter.coins, progressBefore.coins);
    EXPECT_EQ(ProgressAfterRestarts(), (std::vector{progressBefore, progressAfter}));
    player->ReactToScreensUntilIdle();
  }
}

}  // namespace
}  // namespace Vantorel::Museum
