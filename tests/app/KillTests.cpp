/*
 * Checks that a game killed at some moment starts again with the progress it had then. A recorder
 * in the world collects snapshots of the data folder, each with the progress at that time, while a
 * test plays. Four tests then restart the game from every snapshot and compare the distinct
 * results with an expected list, so a reward that is saved in two parts shows up as an extra
 * entry. The last test restores a single snapshot and plays on from it.
 */
#include "app/DataFolderSnapshotRecorder.h"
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

// The preferences key for the player's progress in the quest "lost-ledger".
constexpr char kQuestProgressKey[] = "Quest_LastPlayed_lost-ledger";

struct PlayerProgress {
  int level, coins, stars, energy, boostersForMaximumBonus, doubleRewards;
  int hints, flashlights, completedQuests, questProgress, completedChallenges;

  // Combines values from Api, the player's record and the preferences, so a change that reached
  // only one of these stores gives a different progress.
  static PlayerProgress Current() {
    const UserDataVO& record = PlayerRecord::Instance().Get();
    const int completedQuests = record.q_Idx, completedChallenges = record.ch_Played;
    return {.level = Api::GetLevel(),
            .coins = Api::GetCoins(),
            .stars = Api::GetStars(),
            .energy = Api::GetEnergy(),
            .boostersForMaximumBonus = Api::GetBoosterCount(PowerUpType::MAXBONUS),
            .doubleRewards = Preferences::GetInt(/*key=*/DoubleRewardSaved),
            .hints = Api::GetBoosterCount(PowerUpType::HINT),
            .flashlights = Api::GetBoosterCount(PowerUpType::FLASHLIGHT),
            .completedQuests = completedQuests,
            .questProgress = Preferences::GetInt(kQuestProgressKey),
            .completedChallenges = completedChallenges};
  }
  bool operator==(const PlayerProgress&) const = default;
  // Prints the first six fields. The other five still take part in the comparison, so two unequal
  // values can have the same text.
  friend std::ostream& operator<<(std::ostream& out, const PlayerProgress& progress) {
    return out << fmt::format("level {}, {} coins, {} stars, {} energy, {} boosts, doubled: {}",
                              progress.level, progress.coins, progress.stars, progress.energy,
                              progress.boostersForMaximumBonus, progress.doubleRewards);
  }
};

using SnapshotRecorder = DataFolderSnapshotRecorder<PlayerProgress>;

class KillTest : public PanelTest {
 protected:
  // Needs a running game, because the recorder is added to its world; the returned reference is
  // valid until Quit. The save is committed here so that the folder matches the current progress
  // before the level or wheel changes it.
  SnapshotRecorder& RecordDataFolderInEachFrame() {
    auto& recorder = World::Current().Root().AddChild("DataFolderRecorder").Add<SnapshotRecorder>();
    recorder.dataFolder = settings.data;
    Api::CommitSave();
    return recorder;
  }

  // Leaves the open level, and starts the level that the changed record selects.
  void StartLevelAfterChange(const std::function<void(UserDataVO&)>& changeRecord) {
    PlayerRecord::Instance().Change(changeRecord);
    // The reference becomes false when the old level is destroyed. Without waiting for that, the
    // start panel of the old level could be taken for that of the new one.
    const Ref openLevel(HOGGame::Instance());
    openLevel->reloadGameScene();
    player->WaitUntil("the level to end", [&] { return !openLevel; });
    player->WaitForStartPanel();
    player->StartLevel();
  }

  // Wins the level and claims the rewards. Meanwhile, takes a snapshot of the data folder in each frame.
  // Returns these snapshots.
  std::vector<SnapshotRecorder::Snapshot> RecordWinAndClaim() {
    SnapshotRecorder& recorder = RecordDataFolderInEachFrame();
    // Guarantees that the state before the win comes first in the list, even if the win changes
    // the progress before the next frame is recorded.
    recorder.TakeSnapshot();
    FinishLevelWithScore(20000);
    player->ClaimRewards();
    return recorder.snapshots;
  }

  // Starts the game from each snapshot, as if it had been killed at that moment. Returns the progress after
  // these starts, without consecutive duplicates. The parameter is a copy, because Quit destroys the
  // recorder that owns the snapshots.
  std::vector<PlayerProgress> ProgressAfterRestarts(
      std::vector<SnapshotRecorder::Snapshot> dataFolderSnapshots) {
    std::vector<PlayerProgress> progressAfterRestarts;
    constexpr auto kNoLevelAtStart = std::nullopt;
    // Lets the restored record decide the level, instead of one given by the test.
    settings.level = kNoLevelAtStart;
    for (const SnapshotRecorder::Snapshot& snapshot : dataFolderSnapshots) {
      // Quitting comes first, so that the running game can't write into the folder after the
      // snapshot has been restored.
      Quit();
      snapshot.RestoreTo(settings.data);
      Start();
      player->WaitUntil("the player's record", [] { return PlayerRecord::Instance().IsLoaded(); }, 30);
      const PlayerProgress progress = PlayerProgress::Current();
      const PlayerProgress& progressWhenGameWasKilled = snapshot.progress;
      EXPECT_EQ(progress, progressWhenGameWasKilled);
      // Drops only neighbours that are equal: A, A, B becomes A, B, but A, B, A stays as it is, so
      // progress that falls back is noticed.
      if (progressAfterRestarts.empty() || progressAfterRestarts.back() != progress)
        progressAfterRestarts.push_back(progress);
    }
    return progressAfterRestarts;
  }
};

TEST_F(KillTest, AKillAtAnyMomentLosesNothing) {
  OpenStartPanel(11);
  PlayerProgress expected = PlayerProgress::Current();
  SnapshotRecorder& recorder = RecordDataFolderInEachFrame();

  player->Press("MaxBonus");
  player->Press("DoubleRewards");
  player->WaitFor("DoubleRewards/Full");
  player->StartLevel();
  RunOutOfTime();
  const int price = ConfApi::Instance().Get(Conf::costOfTimeExtension);
  player->Press("Choices/Buy");
  player->WaitUntilHidden("TimeOutPanel");
  FinishLevelWithScore(20000);
  recorder.TakeSnapshot();
  player->Wait(4.2);
  player->Press("DoubleStars");
  player->Wait(3);
  player->Press("Continue");
  player->WaitForStartPanel();

  // The expected progress at the start and after each change. The game must save each change, such as the
  // reward of a level, completely or not at all.
  std::vector steps{expected};
  // Changes add up in `expected`, so each entry contains all earlier ones, and the order must be
  // that of the presses above. For example, the two steps with 3 stars each end 6 stars above the
  // start.
  const auto step = [&](auto change) {
    change(expected);
    steps.push_back(expected);
  };
  step([](PlayerProgress& progress) { progress.doubleRewards = 1; });
  // Selecting the maximum bonus has no step of its own: its booster is used up together with the
  // energy and the doubled rewards when the level starts.
  step([](PlayerProgress& progress) {
    progress.doubleRewards = 0, progress.energy -= 5, --progress.boostersForMaximumBonus;
  });
  step([&](PlayerProgress& progress) { progress.coins -= price; });
  step([](PlayerProgress& progress) { ++progress.level, progress.coins += 40, progress.stars += 3; });
  step([](PlayerProgress& progress) { progress.stars += 3; });

  EXPECT_EQ(ProgressAfterRestarts(recorder.snapshots), steps);
}

TEST_F(KillTest, AQuestRewardIsSavedWithItsLastLevel) {
  OpenStartPanel(11);
  // The preferences and the record must both say that the quest has reached level 3, so that the
  // next win completes it.
  Preferences::SetInt(kQuestProgressKey, 3);
  StartLevelAfterChange([](UserDataVO& record) { record.q_IsOn = true, record.q_Level = 3; });
  const PlayerProgress before = PlayerProgress::Current();
  const std::vector snapshots = RecordWinAndClaim();
  PlayerProgress after = before;
  // The win brings 40 coins as in a normal level, and the quest adds 200. Level and stars stay the
  // same. With only two states expected, the coins of the level may not be saved before the reward
  // of the quest.
  after.coins += 40 + 200, after.hints += 3, after.energy += 30, after.completedQuests = 1,
                                                                 after.questProgress = 0;
  EXPECT_EQ(ProgressAfterRestarts(snapshots), (std::vector{before, after}));
}

TEST_F(KillTest, AChallengeRewardIsSavedWithItsLastLevel) {
  OpenStartPanel(11);
  // A challenge with a single level, so one win completes it and pays the two hints expected
  // below.
  TimeChallengeManager::Instance().currentChallenge = {.reward = {{2, "hint"}},
                                                       .levels = {AssetsManager::Instance().levels[0]}};
  StartLevelAfterChange([](UserDataVO& record) { record.ch_IsOn = true, record.ch_NumScenes = 1; });
  const PlayerProgress before = PlayerProgress::Current();
  const std::vector snapshots = RecordWinAndClaim();
  PlayerProgress after = before;
  after.coins += 40, after.hints += 2, ++after.completedChallenges;
  EXPECT_EQ(ProgressAfterRestarts(snapshots), (std::vector{before, after}));
}

TEST_F(KillTest, AKillDuringASpinKeepsThePrize) {
  OpenStartPanel(11);
  const PlayerProgress before = PlayerProgress::Current();
  SnapshotRecorder& recorder = RecordDataFolderInEachFrame();
  DailyWheel::ShowRewardWheel();
  player->Wait(1);
  player->Press("Spin");
  // Read right after the press, while the wheel still turns: the prize must already be owned then,
  // and nothing more may change until the wheel stops.
  const PlayerProgress after = PlayerProgress::Current();
  EXPECT_NE(after, before);
  player->WaitFor("SpinAgain", 15);

  EXPECT_EQ(ProgressAfterRestarts(recorder.snapshots), (std::vector{before, after}));
  // The game now runs from the last snapshot, so this reads the restored preference.
  EXPECT_EQ(Preferences::GetText(DailyWheel::DISMISSED_WITHOUT_PLAYING), "no");
}

TEST_F(KillTest, AKillAfterAFailedAttemptKeepsItsPoints) {
  OpenStartPanel(11);
  player->StartLevel();
  // Added without the helper, which would commit a save; here the folder contains only what the
  // game has saved by itself.
  auto& recorder = World::Current().Root().AddChild("DataFolderRecorder").Add<SnapshotRecorder>();
  recorder.dataFolder = settings.data;
  FinishLevelWithScore(4000);
  recorder.TakeSnapshot();

  // A copy, because Quit destroys the recorder together with its snapshots.
  const SnapshotRecorder::Snapshot killedGame = recorder.snapshots.back();
  Quit();
  killedGame.RestoreTo(settings.data);
  OpenStartPanel(11);
  EXPECT_EQ(PlayerProgress::Current(), killedGame.progress);
  player->StartLevel();
  FinishLevelWithScore(3000);
  // The attempt with 4000 points failed, so 3000 alone would not be enough. Level 12 is reached
  // only if the earlier points count too, 7000 in all.
  EXPECT_EQ(Api::GetLevel(), 12);
}

}  // namespace
