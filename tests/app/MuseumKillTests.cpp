#include "app/KillRecorder.h"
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

constexpr int kRefilling = 99;  // replaces each lower energy, because missing energy grows with time

struct Belongings {
  int level, coins, stars, energy, boosters, tasks, boughtLooks, claimedDays, donations;
  bool hasEndlessEnergy;

  static Belongings Now() {
    int boosters = 0;
    for (const auto& booster : HiddenObject::kBoosters) boosters += Api::GetBoosterCount(booster.type);
    return {Api::GetLevel(),
            Api::GetCoins(),
            Api::GetStars(),
            std::max(Api::GetEnergy(), kRefilling),
            boosters,
            TaskManager::CompletedTaskCount(),
            static_cast<int>(Progression::Current().PremiumModelGroupsUnlocked.size()),
            DailyRewardsManager::Instance()->Data.ClaimedRewardStreak,
            DonationBox::Instance()->coinsAmount() / 100,  // in hundreds, because the box fills with time
            BalanceManager::TryGetCurrency("energy")->IsUnlimited()};
  }
  bool operator==(const Belongings&) const = default;
  friend std::ostream& operator<<(std::ostream& out, const Belongings& has) {
    return out << fmt::format(
               "level {}, {} coins, {} stars, {} energy, {} boosters, {} tasks, {} looks, {} days, {} "
               "hundred donated",
               has.level, has.coins, has.stars, has.energy, has.boosters, has.tasks, has.boughtLooks,
               has.claimedDays, has.donations);
  }
};

// Here, a kill is described by its files only. The balances that the player sees during a task differ from
// the saved ones.
struct Nothing {
  static Nothing Now() { return {}; }
  bool operator==(const Nothing&) const = default;
};
using KillRecorder = KillRecorderOf<Nothing>;

class KillingTheMuseum : public MuseumTest {
 protected:
  KillingTheMuseum() { withPictures = false; }

  // Calls the function and records in each frame which files a kill would leave.
  void RecordKillsDuring(const std::function<void()>& action) {
    ASSERT_TRUE(Api::Commit());
    before = Belongings::Now();
    auto& recorder = World::Current().Root().AddChild("KillRecorder").Add<KillRecorder>();
    recorder.data = data = DataFolder();
    recorder.Record();
    action();
    after = Belongings::Now();
    killResults = recorder.killResults;
    const auto saveIn = [&](const KillRecorder::FilesAfterKill& left) { return LatestSaveIn(left); };
    killResults.erase(std::ranges::unique(killResults, {}, saveIn).begin(), killResults.end());
  }

  // Returns the text of the latest save. It is in the preferences until it has been written to its own file.
  std::string LatestSaveIn(const KillRecorder::FilesAfterKill& left) const {
    const Json preferences = ParseJson(left.files.at(data / "preferences.json"));
    const auto unfiled = preferences.find("progress.unfiled");
    return unfiled != preferences.end() ? unfiled->get<std::string>() : left.files.at(data / "progress.json");
  }

  void RestartFrom(const KillRecorder::FilesAfterKill& left) {
    Quit();
    left.RestoreTo(data);
    Resume();
  }

  // Starts the game with each of the recorded file states. Returns what the player owns after these starts,
  // without consecutive duplicates.
  std::vector<Belongings> StatesAfterRestarts() {
    std::vector<Belongings> found;
    for (const KillRecorder::FilesAfterKill& left : killResults) {
      RestartFrom(left);
      if (found.empty() || found.back() != Belongings::Now()) found.push_back(Belongings::Now());
    }
    return found;
  }

  std::filesystem::path data;
  std::vector<KillRecorder::FilesAfterKill> killResults;
  Belongings before{}, after{};
};

TEST_F(KillingTheMuseum, InALevelLeavesItUnplayedBegunOrPaid) {
  PlayUpTo("Lay a new floor", 11, 0);
  RecordKillsDuring([&] { driver->PlayNextLevel(); });
  Belongings begun = before;
  begun.energy = kRefilling;
  EXPECT_EQ(after.stars, 3);
  EXPECT_EQ(StatesAfterRestarts(), (std::vector{before, begun, after}));
}

TEST_F(KillingTheMuseum, InALevelThatATaskStartsKeepsItsPayAndLeavesTheTaskOpen) {
  PlayUpTo("Find the missing fossils", 11, 3);
  int coinsAfterLevel = 0;
  RecordKillsDuring([&] {
    BeginTask("Find the missing fossils");
    driver->ReactToScreensUntil("the level's pay", [] { return Api::GetLevel() == 12; });
    coinsAfterLevel = Api::GetCoins();
    driver->WaitUntilIdle();
  });
  Belongings begun = before;
  begun.energy = kRefilling;
  Belongings won = begun;
  won.level = 12, won.stars = 6, won.coins = coinsAfterLevel;
  EXPECT_EQ(std::pair(after.stars, after.tasks), std::pair(3, before.tasks + 1));
  EXPECT_EQ(StatesAfterRestarts(), (std::vector{before, begun, won, after}));
}

TEST_F(KillingTheMuseum, InATaskLeavesStarsAndCoinsOrTaskAndFurniture) {
  PlayUpTo("Let there be light", 11, 3);
  Api::SetCoins(1000);
  RecordKillsDuring([&] {
    BeginTask("Let there be light");
    driver->ReactToScreensUntil("the choice", [&] { return driver->Find("Choice/Confirm"); });
    driver->Wait(0.5);
    driver->ChooseFurniture(2);
    driver->WaitUntilIdle();
  });
  EXPECT_EQ(std::tuple(after.stars, after.boughtLooks), std::tuple(1, 1));
  EXPECT_LT(after.coins, before.coins);
  EXPECT_EQ(StatesAfterRestarts(), (std::vector{before, after}));
}

TEST_F(KillingTheMuseum, AtTheEndOfADayPaysOnePrize) {
  PlayUpTo("End the Day", 11, 0);
  RecordKillsDuring([&] { driver->DoNextTask(); });
  const auto isPrizeOnDisk = [&](const KillRecorder::FilesAfterKill& left) {
    RestartFrom(left);
    return Belongings::Now() != before;
  };
  ASSERT_NE(std::ranges::find_if(killResults, isPrizeOnDisk), killResults.end());
  ASSERT_EQ(TaskManager::CompletedTaskCount(), before.tasks);

  driver->WaitUntilIdle();
  driver->DoNextTask();
  EXPECT_EQ(Belongings::Now(), after);
}

TEST_F(KillingTheMuseum, AfterAnAbsenceStillPaysItsGiftOnce) {
  PlayUpTo("Lay a new floor", 11, 0);
  Shared<Calendar>().offset -= std::chrono::days(3);
  ASSERT_TRUE(Api::Commit());
  Resume();
  RecordKillsDuring([&] { driver->WaitUntilIdle(); });
  EXPECT_GT(after.coins, before.coins);
  for (const KillRecorder::FilesAfterKill& left : killResults) {
    RestartFrom(left);
    driver->WaitUntilIdle();
    EXPECT_EQ(Belongings::Now(), after);
  }
}

TEST_F(KillingTheMuseum, InAClaimLeavesTheGiftWaitingOrTaken) {
  PlayUpTo("Lay a new floor", 11, 0);
  HiddenObject::PlayerRecord::Instance().Change([](auto& record) { record.DonationBoxUnlocked = true; });
  DonationBox::Instance()->Init();
  RenovationGame::RenovationGameApi::Metagame().SetDonationCoinsRequested.Raise(1000);
  DailyRewardsManager::Instance()->Data = {3, 2};  // the next daily rewards are coins and energy
  for (const char* screen : {"DailyRewardsOverlay", "DonationBox"}) {
    SCOPED_TRACE(screen);
    RecordKillsDuring([&] {
      Zelbrook::Vtui::VtUserInterface::Instance()->TriggerOpen(screen);
      driver->Wait(1);
      driver->Press("Frame/Claim");
      driver->WaitUntilIdle();
    });
    EXPECT_GT(after.coins, before.coins);
    EXPECT_EQ(StatesAfterRestarts(), (std::vector{before, after}));
    driver->WaitUntilIdle();
  }
}

}  // namespace
}  // namespace Vantorel::Museum
