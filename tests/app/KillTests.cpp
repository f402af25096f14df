#include "app/KillRecorder.h"
#include "app/PanelTest.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "hidden-object/level/rules/LevelOutcome.h"
#include "hidden-object/presentation/museum-side/DailyWheel.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using metagame::Api;

struct Belongings {
  int level, coins, stars, energy, maxBoosts, doubleRewards;
  int hints, flashlights, quest, questLevel, challenges;

  static Belongings Now() {
    return {Api::GetLevel(),
            Api::GetCoins(),
            Api::GetStars(),
            Api::GetEnergy(),
            Api::GetBoosterCount(PowerUpType::MAXBONUS),
            Preferences::GetInt(DoubleRewardSaved),
            Api::GetBoosterCount(PowerUpType::HINT),
            Api::GetBoosterCount(PowerUpType::FLASHLIGHT),
            PlayerRecord::Instance().Get().q_Idx,
            Preferences::GetInt("Quest_LastPlayed_lost-ledger"),
            PlayerRecord::Instance().Get().ch_Played};
  }
  bool operator==(const Belongings&) const = default;
  friend std::ostream& operator<<(std::ostream& out, const Belongings& owned) {
    return out << fmt::format("level {}, {} coins, {} stars, {} energy, {} boosts, doubled: {}", owned.level,
                              owned.coins, owned.stars, owned.energy, owned.maxBoosts, owned.doubleRewards);
  }
};

using KillRecorder = KillRecorderOf<Belongings>;

class Killing : public PanelTest {
 protected:
  KillRecorder& Watch() {
    auto& recorder = World::Current().Root().AddChild("KillRecorder").Add<KillRecorder>();
    recorder.data = settings.data;
    Api::Commit();
    return recorder;
  }

  // Plays the last level of a quest or challenge and claims the reward. The state of the files is recorded in
  // each frame from the first tap on.
  Belongings ClaimAfterLastLevel(const std::function<void(UserDataVO&)>& begin) {
    PlayerRecord::Instance().Change(begin);
    const Ref level(HOGGame::Instance());
    level->reloadGameScene();
    driver->WaitUntil("the level to end", [&] { return !level; });
    driver->WaitForStartPanel();
    driver->StartLevel();
    const Belongings before = Belongings::Now();
    KillRecorder& recorder = Watch();
    recorder.Record();
    Finish(20000);
    driver->ClaimRewards();
    killResults = recorder.killResults;
    return before;
  }

  // Starts the game with each of the recorded file states. Returns what the player owns after these starts,
  // without consecutive duplicates.
  std::vector<Belongings> RestartFrom(std::vector<KillRecorder::FilesAfterKill> killResults) {
    std::vector<Belongings> found;
    settings.level.reset();
    for (const KillRecorder::FilesAfterKill& left : killResults) {
      Quit();
      left.RestoreTo(settings.data);
      Start();
      driver->WaitUntil("the player's record", [] { return PlayerRecord::Instance().IsLoaded(); }, 30);
      EXPECT_EQ(Belongings::Now(), left.owned);
      if (found.empty() || found.back() != left.owned) found.push_back(Belongings::Now());
    }
    return found;
  }

  std::vector<KillRecorder::FilesAfterKill> killResults;
};

TEST_F(Killing, AtAnyMomentLosesNothingAndPaysNothingTwice) {
  Open(11);
  Belongings expected = Belongings::Now();
  KillRecorder& recorder = Watch();

  driver->Press("MaxBonus");
  driver->Press("DoubleRewards");
  driver->WaitFor("DoubleRewards/Full");
  driver->StartLevel();
  RunOutOfTime();
  const int price = ConfApi::Instance().Get(Conf::costOfTimeExtension);
  driver->Press("Choices/Buy");
  driver->WaitUntilHidden("TimeOutPanel");
  Finish(20000);
  recorder.Record();
  driver->Wait(4.2);
  driver->Press("DoubleStars");
  driver->Wait(3);
  driver->Press("Continue");
  driver->WaitForStartPanel();

  // What the player owns after each change that must be saved as one step.
  std::vector steps{expected};
  const auto step = [&](auto change) {
    change(expected);
    steps.push_back(expected);
  };
  step([](Belongings& owned) { owned.doubleRewards = 1; });
  step([](Belongings& owned) { owned.doubleRewards = 0, owned.energy -= 5, --owned.maxBoosts; });
  step([&](Belongings& owned) { owned.coins -= price; });
  step([](Belongings& owned) { ++owned.level, owned.coins += 40, owned.stars += 3; });
  step([](Belongings& owned) { owned.stars += 3; });

  EXPECT_EQ(RestartFrom(recorder.killResults), steps);
}

TEST_F(Killing, DuringAClaimPaysTheQuestOnceAndWithItsLastLevel) {
  Open(11);
  Preferences::SetInt("Quest_LastPlayed_lost-ledger", 3);
  const Belongings before =
      ClaimAfterLastLevel([](UserDataVO& record) { record.q_IsOn = true, record.q_Level = 3; });
  Belongings after = before;
  after.coins += 40 + 200, after.hints += 3, after.energy += 30, after.quest = 1, after.questLevel = 0;
  EXPECT_EQ(RestartFrom(killResults), (std::vector{before, after}));
}

TEST_F(Killing, DuringAClaimPaysTheChallengeOnceAndWithItsLastLevel) {
  Open(11);
  TimeChallengeManager::Instance().currentChallenge = {.reward = {{2, "hint"}},
                                                       .levels = {AssetsManager::Instance().levels[0]}};
  const Belongings before =
      ClaimAfterLastLevel([](UserDataVO& record) { record.ch_IsOn = true, record.ch_NumScenes = 1; });
  Belongings after = before;
  after.coins += 40, after.hints += 2, ++after.challenges;
  EXPECT_EQ(RestartFrom(killResults), (std::vector{before, after}));
}

TEST_F(Killing, DuringASpinKeepsItsPrize) {
  Open(11);
  const Belongings before = Belongings::Now();
  KillRecorder& recorder = Watch();
  DailyWheel::ShowRewardWheel();
  driver->Wait(1);
  driver->Press("Spin");
  const Belongings after = Belongings::Now();
  EXPECT_NE(after, before);
  driver->WaitFor("SpinAgain", 15);

  EXPECT_EQ(RestartFrom(recorder.killResults), (std::vector{before, after}));
  EXPECT_EQ(Preferences::GetText(DailyWheel::DISMISSED_WITHOUT_PLAYING), "no");
}

TEST_F(Killing, RightAfterAFailedAttemptKeepsItsPoints) {
  Open(11);
  driver->StartLevel();
  auto& recorder = World::Current().Root().AddChild("KillRecorder").Add<KillRecorder>();
  recorder.data = settings.data;
  Finish(4000);
  recorder.Record();

  const KillRecorder::FilesAfterKill killResults = recorder.killResults.back();
  Quit();
  killResults.RestoreTo(settings.data);
  Open(11);
  EXPECT_EQ(Belongings::Now(), killResults.owned);
  driver->StartLevel();
  Finish(3000);
  EXPECT_EQ(Api::GetLevel(), 12);
}

}  // namespace
