/*
 * Tests rewards, quests and daily time challenges. The player's place in a quest is held in the
 * player record, and the progress of each quest in the preferences under its own key. For the
 * challenges, a published configuration is downloaded, turned into a current and a next challenge,
 * and stored in files that later starts can use without the server. The calendar's offset decides
 * which day it is.
 */
#include "engine/files/Content.h"
#include "hidden-object/core/CoreTest.h"
#include "hidden-object/core/player/Rewards.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"

namespace HiddenObject {
namespace {

using namespace std::chrono_literals;
using namespace Zelbrook::Utils;

const UserDataVO& CurrentRecord() {
  return PlayerRecord::Instance().Get();
}

using Rewards = CoreTest;

TEST_F(Rewards, AddToWhatThePlayerHas) {
  AddMuseum();
  PlayerRecord::Instance().Initialise({.NumKeys = 1, .RemoveTimerEndLevel = 35});
  Api::SetLevel(40);
  // The rows run in order and build on each other: keys go from 1 to 3, and time from 0 to 2 to 4.
  // Case matters here, so maxBonus gives 0 although maxbonus holds 2. Energy stays at 30 once it
  // is unlimited, and stars aren't granted. The last row isn't added to NumTimes, which keeps the
  // 4 from the two time rewards.
  const std::pair<Reward, int> holdingAfter[]{{{70, "coins"}, 70},
                                              {{2, "keys"}, 3},
                                              {{2, "maxbonus"}, 2},
                                              {{2, "maxBonus"}, 0},
                                              {{2, "time"}, 2},
                                              {{2, "time"}, 4},
                                              {{30, "energy"}, 30},
                                              {{28, "unlimitedEnergy"}, 4},
                                              {{5, "energy"}, 30},
                                              {{3, "stars"}, 0},
                                              {{2, "unlimitedEnergy"}, 6},
                                              {BoosterReward(PowerUpType::TIME, 4), 4}};
  for (const auto& [reward, held] : holdingAfter) {
    Grant(reward);
    // Sets the clock back by a second, because OwnedAmountOf() counts only full hours of unlimited energy.
    // Otherwise, the short time since the reward would already reduce the result by an hour.
    Shared<Calendar>().offset -= 1s;
    EXPECT_EQ(OwnedAmountOf(reward), held) << reward.type;
  }
  EXPECT_EQ(Api::GetStars(), 0);
  EXPECT_EQ(Api::LoadUserData()->NumTimes, 4);
}

// Returns three quests with two levels each.
std::vector<Quest> MakeQuests(bool isRoomQuest) {
  std::vector<Quest> quests;
  for (int idx = 0; idx < 3; ++idx) {
    quests.push_back({.id = std::to_string(idx),
                      .idx = idx,
                      .scenes = {{}, {}},
                      .isRoomQuest = isRoomQuest,
                      .roomQuestID = static_cast<RoomID>(isRoomQuest ? idx + 1 : 0)});
  }
  return quests;
}

// Gives one character per quest, for example "1--". The dash tells a quest without stored progress
// from one with progress 0.
std::string ProgressOf(const std::vector<Quest>& quests) {
  std::string progress;
  for (const Quest& quest : quests)
    progress += Preferences::Has(quest.ProgressKey())
                    ? std::to_string(Preferences::GetInt(quest.ProgressKey()))
                    : "-";
  return progress;
}

using Quests = CoreTest;

TEST_F(Quests, AWonLevelLeadsToTheNextLevelOrQuest) {
  const QuestManager quests(MakeQuests(false), MakeQuests(true));
  museum.SetRoomFinishedFunc([](RoomID room) { return room <= RoomID::FRONT_GARDEN; });
  // Each row wins the given level of a quest. Level 0 leads to level 1 of the same quest. Level 1
  // is the last one: the quest's progress returns to 0 and the next quest follows at level 0.
  // After the last quest, the list is finished and switched off.
  const std::tuple<bool, int, int, const char*> cases[]{
      {false, 0, 0, "quest 0 level 1, on, 1--"},
      {false, 0, 1, "completed, quest 1 level 0, on, 00-"},
      {false, 2, 1, "completed, quest 2 level 0, finished, --0"},
      {true, 0, 1, "completed, quest 1 level 0, on, 00-"},
      // The next quest doesn't begin, because it belongs to a room that the player hasn't finished yet.
      {true, 1, 1, "completed, quest 1 level 0, -00"},
  };
  for (const auto& [isRoomQuest, idx, level, expected] : cases) {
    Preferences::DeleteAll();
    // The list holds pointers to members of the record, so the same code works on the fields of
    // level quests and of room quests.
    const QuestList& list = QuestList::RoomOrLevelQuests(isRoomQuest);
    UserDataVO record;
    record.*list.isOn = true;
    MakeQuests(isRoomQuest)[idx].StoreAsCurrentQuest(record, level);
    const bool completed =
        isRoomQuest ? quests.IncreaseRoomQuestLevel(record) : quests.IncreaseQuestLevel(record);
    EXPECT_EQ(fmt::format("{}quest {} level {}, {}{}{}", completed ? "completed, " : "", record.*list.id,
                          record.*list.level, record.*list.isOn ? "on, " : "",
                          record.*list.finished ? "finished, " : "", ProgressOf(MakeQuests(isRoomQuest))),
              expected);
  }
}

// The player has already reached level 1 of quest 1. Completing quest 0 again must continue there
// and not write 0 over it.
TEST_F(Quests, RepeatingAQuestKeepsTheProgressOfTheNextOne) {
  QuestManager::SaveQuestProgress("1", 1, false);
  UserDataVO record{.q_Level = 1, .q_id = "0"};
  QuestManager(MakeQuests(false), MakeQuests(true)).IncreaseQuestLevel(record);
  EXPECT_EQ(ProgressOf(MakeQuests(false)), "01-");
  EXPECT_EQ(std::pair(record.q_Idx, record.q_Level), std::pair(1, 1));
}

// The id in the record fits no quest, so the quest is found by its index and the id becomes "2".
// The first round stores level 1 as progress. The second has level 0 in the record and must not
// overwrite it, so both rounds expect 001.
TEST_F(Quests, ProgressIsCopiedFromTheRecordOnce) {
  for (const int level : {1, 0}) {
    PlayerRecord::Instance().Initialise({.q_Idx = 2, .q_Level = level, .q_id = "gone"});
    QuestManager(MakeQuests(false), MakeQuests(true)).onUserDataLoaded();
    EXPECT_EQ(ProgressOf(MakeQuests(false)) + ProgressOf(MakeQuests(true)), "001---");
    EXPECT_EQ(CurrentRecord().q_id, "2");
  }
}

TEST_F(Quests, ABrokenQuestListDoesNotAffectRoomQuests) {
  // Read before the data folder is added, because from then on the broken files written there are
  // found instead.
  const Json validQuests = ParseJson(*ReadContentText("levels/quests.json"));
  AddContentFolder(DataFolder());
  // Each row breaks one place in the second quest, for example by repeating the first quest's id;
  // the empty path replaces the whole document. One such place is enough to reject the list, so
  // GetNumScenes() returns -1.
  const std::pair<const char*, Json> flaws[]{{"/1/id", validQuests[0]["id"]}, {"/1/idx", 7},
                                             {"/1/scenes", Json::array()},    {"/1/rewards", Json::array()},
                                             {"/1/scenes/0/sceneIDX", "one"}, {"", "<html>"}};
  for (const auto& [place, value] : flaws) {
    Json broken = validQuests;
    broken[Json::json_pointer(place)] = value;
    ASSERT_TRUE(WriteFile(DataFolder() / "levels/quests.json", broken.dump()));
    stage.reports.clear();
    const QuestManager quests;
    EXPECT_THAT(stage.reports, Contains(HasSubstr("could not parse quest"))) << place;
    EXPECT_EQ(quests.GetNumScenes(), -1);
    EXPECT_EQ(quests.GetRoomQuestFurnitureModelID(RoomID::FRONT_GARDEN), 9002);
    EXPECT_EQ(quests.GetRoomQuestFurnitureModelID(RoomID::GEOLOGY), -1);
  }
}

// Tests the daily challenges with a folder in place of the content server, and with sixty levels, whose ids
// are their numbers. The time is noon.
class Challenges : public CoreTest {
 protected:
  Challenges() {
    Shared<Cdn>().BASE_URL = FileUrlOf(server);
    for (int i = 0; i < 60; ++i) assets.levels.push_back({.id = std::to_string(i), .artset = "attic"});
    PlayerRecord::Instance().Initialise({});
    // From noon, one hour more stays within the same day and 13 hours reach the next, which the
    // tests rely on.
    Shared<Calendar>().offset = LocalToday() + 12h - LocalNow();
  }

  void PublishConfiguration(const Json& conf) {
    ASSERT_TRUE(WriteFile(server / TimeChallengeManager::CONF_FILE, conf.dump()));
  }
  // Creates and initialises the manager, as the game does when it starts.
  void Start() {
    manager = std::make_unique<TimeChallengeManager>();
    manager->initialise();
    AdvanceTime(0s);
  }
  void AdvanceTime(std::chrono::seconds time, double gameSeconds = 1.1) {
    // The offset moves the date, while gameSeconds drives timers such as the wait before another
    // download attempt. The last step lets the manager handle an answer that has just arrived.
    Shared<Calendar>().offset += time;
    stage.Step(gameSeconds);
    stage.StepUntil([this] { return !stage.world.Get<Http>().IsBusy(); });
    stage.Step();
  }
  // Leaves out the dates, so a challenge that moves to another day keeps its summary. There must
  // be at least one reward.
  static std::string Summary(const TimeChallenge& challenge) {
    std::string text = challenge.name + ":";
    for (const LevelConfigVO& level : challenge.levels)
      text += fmt::format(" {} {},", level.id, EnumText(level.playMode));
    return fmt::format("{} {} {}", text, challenge.reward[0].quantity, challenge.reward[0].type);
  }
  static void Change(const std::function<void(UserDataVO&)>& change) {
    PlayerRecord::Instance().Change(change);
  }

  const std::filesystem::path server = DataFolder() / "server";
  const Json validConfiguration = ParseJson(*ReadContentText("config/timechallengeconf.json"));
  std::unique_ptr<TimeChallengeManager> manager;
};

TEST_F(Challenges, ChallengesAreDownloadedOnceAndThenWorkOffline) {
  Start();
  EXPECT_FALSE(manager->currentChallenge);
  PublishConfiguration(validConfiguration);
  AdvanceTime(0s, 10);
  const std::string first = "The Oldwick: 12 HUNT, 10 RACE, 16 SWITCH, 160 coins";
  ASSERT_TRUE(manager->currentChallenge);
  EXPECT_EQ(Summary(*manager->currentChallenge), first);
  EXPECT_EQ(manager->nextChallenge->Start(), LocalToday() + 24h);
  EXPECT_EQ(Api::LoadUserData()->ch_NumScenes, 3);

  Delete(server);
  Change([](UserDataVO& record) { record.ch_Level = 2; });
  // After one hour it is still the same day and the level stays 2. After 24 more, a new day has
  // begun: the uncompleted challenge stays the current one with new dates, but its level goes back
  // to 0.
  for (const auto& [later, level] : {std::pair(1h, 2), std::pair(24h, 0)}) {
    Shared<Calendar>().offset += later;
    Start();
    EXPECT_EQ(Summary(*ChallengeFiles{.isNext = false}.ReadChallenge()), first)
        << "the first challenge isn't completed yet";
    EXPECT_EQ(manager->currentChallenge->End(), LocalToday() + 24h);
    EXPECT_EQ(CurrentRecord().ch_Level, level);
  }
  EXPECT_THAT(stage.reports, IsEmpty());
}

TEST_F(Challenges, ADamagedChallengeIsCreatedAgain) {
  PublishConfiguration(validConfiguration);
  Start();
  const std::string challengeAtStart = Summary(*manager->currentChallenge);
  Change([](UserDataVO& record) { record.ch_Level = 1; });
  // The new start has to build the same challenge again and keep ch_Level, which is in the player
  // record and not in this file.
  ASSERT_TRUE(WriteFile(ChallengeFiles{.isNext = false}.ChallengeFile(), "{"));
  Start();
  EXPECT_EQ(Summary(*ChallengeFiles{.isNext = false}.ReadChallenge()), challengeAtStart);
  EXPECT_EQ(CurrentRecord().ch_Level, 1);
  EXPECT_THAT(stage.reports, ElementsAre(HasSubstr("time challenge json")));
}

TEST_F(Challenges, EachChallengeIsTheOneAnnouncedTheDayBefore) {
  PublishConfiguration(validConfiguration);
  assets.levels.resize(20);  // fewer levels than a challenge normally chooses from
  Start();
  for (const int numScenes : {4, 5, 6, 8, 8, 8}) {
    TimeChallenge promised = *manager->nextChallenge;
    Change([](UserDataVO& record) { record.ch_Completed = true, ++record.ch_Played; });
    AdvanceTime(24h);
    // At the third play the reward may differ from the announced one, so just the name and the
    // levels are compared.
    if (CurrentRecord().ch_Played == 3) promised.reward = manager->currentChallenge->reward;
    EXPECT_EQ(Summary(*manager->currentChallenge), Summary(promised));
    EXPECT_NE(Summary(*manager->nextChallenge), Summary(promised));
    EXPECT_EQ(std::pair(CurrentRecord().ch_NumScenes, CurrentRecord().ch_Completed),
              std::pair(numScenes, false));
  }
}

TEST_F(Challenges, NeitherMidnightNorAClockSetBackRemovesAChallenge) {
  PublishConfiguration(validConfiguration);
  Change([](UserDataVO& record) { record.ch_Played = 7, record.ch_Idx = 10; });
  Start();
  const std::string challengeAtStart = Summary(*manager->currentChallenge);
  Change([](UserDataVO& record) { record.ch_Level = 2; });
  // Sets the clock back by three days, restarts there, and returns to the first day. At each stop
  // the challenge gets today as its start but keeps its index and level.
  for (const auto shift : {-72h, 0h, 72h}) {
    AdvanceTime(shift);
    if (shift == 0h) Start();
    EXPECT_EQ(Summary(*manager->currentChallenge), challengeAtStart);
    EXPECT_EQ(ChallengeFiles{.isNext = false}.ReadChallenge()->Start(), LocalToday());
    EXPECT_EQ(std::pair(CurrentRecord().ch_Idx, CurrentRecord().ch_Level), std::pair(11, 2));
  }

  // 13 hours after noon the date has changed, but a challenge in play isn't taken away. Once the
  // player has left it, the next update moves on to index 12 at level 0.
  PlayerRecord::Instance().SetActiveQuestOrChallenge(&UserDataVO::ch_IsOn);
  AdvanceTime(13h);
  EXPECT_EQ(Summary(*manager->currentChallenge), challengeAtStart) << "the player is still in the challenge";
  PlayerRecord::Instance().ClearActiveQuestOrChallenge();
  AdvanceTime(0s);
  EXPECT_EQ(std::pair(CurrentRecord().ch_Idx, CurrentRecord().ch_Level), std::pair(12, 0));
}

TEST_F(Challenges, ABrokenConfigurationGivesNoChallengeAndIsNotStored) {
  // Each row replaces one place of a valid configuration, and the empty path replaces all of it.
  // An empty entry among the play modes, as in "0,1,,3,4", counts as an unknown mode and is
  // neither skipped nor read as 0.
  const std::tuple<const char*, Json, const char*> flaws[]{
      {"", "<html>", "Could not read or deserialise"},
      {"/playModesSets", nullptr, "playModesSets is null."},
      {"/playModesSets/1", "0,1,2", "too short"},
      {"/playModesSets/1", "0,1,2,13,4", "a play mode is unknown"},
      {"/playModesSets/1", "0,1,,3,4", "a play mode is unknown"},
      {"/rewardsJSON/2", "[{", "Could not convert Time Challenge Reward"},
      {"/rewardsJSON/2", "[]", "a list of rewards is too short"},
      {"/names", Json::array(), "no names"},
      {"/numScenes", -1, "numScenes must be greater than 0"},
      {"/endHour", 0, "startHour and endHour are invalid"}};
  for (const auto& [place, value, reason] : flaws) {
    Json broken = validConfiguration;
    broken[Json::json_pointer(place)] = value;
    PublishConfiguration(broken);
    stage.reports.clear();
    Start();
    EXPECT_FALSE(manager->currentChallenge);
    EXPECT_THAT(stage.reports, Contains(HasSubstr(reason)));
  }
  // If a broken configuration had been stored, this start could use it instead of downloading the
  // valid one.
  PublishConfiguration(validConfiguration);
  Start();
  EXPECT_TRUE(manager->currentChallenge);
}

}  // namespace
}  // namespace HiddenObject
