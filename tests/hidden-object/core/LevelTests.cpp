/*
 * Checks which level the assets manager loads next and when a track ends, on the main track, in
 * time challenges and in quests. Most tests fill the shared managers and the player record, and
 * then alternate loadLevel() with increaseLevel(), which returns true when the track is completed.
 * Levels have one-letter ids, so the order of a list can be compared as a short text.
 */
#include "hidden-object/core/CoreTest.h"
#include "hidden-object/core/helpers/LenientJson.h"
#include "hidden-object/core/levels/LevelList.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {
namespace {

// Returns a list of levels. Each letter is the id of one level.
std::vector<LevelConfigVO> MakeLevels(std::string_view ids) {
  std::vector<LevelConfigVO> levels;
  // The size is read before the new level is added, so levelIDX is the position in the list: "abc"
  // gets 0, 1 and 2.
  for (const char id : ids) levels.push_back({.id = {id}, .levelIDX = static_cast<int>(levels.size())});
  return levels;
}

std::string IdsOf(const std::vector<LevelConfigVO>& levels) {
  std::string ids;
  for (const LevelConfigVO& level : levels) ids += level.id;
  return ids;
}

using Levels = CoreTest;

// A level without an entry for the branch keeps its own levelIDX as its place. If two levels claim
// one place, one drops out: in B, a and b both claim 0 and b remains; in DEV, a moves to 2 and
// displaces c. An unknown branch such as Z is ordered like A. The capitals in the JSON vary
// because case doesn't matter there.
TEST_F(Levels, TheTimelineOrdersLevelsByBranch) {
  const LevelList list{MakeLevels("abcd"), ReadLeniently<std::map<std::string, TimelineABItem>>(R"({
      "a": { "LEVELIDX": {"a": 1, "b": 0, "dev": 2}, "playMode": {"b": 9}, "id": null },
      "b": { "levelIdx": {"A": 0, "B": 0, "DEV": 1} } })",
                                                                                                "test")};
  for (const auto& [branch, order] :
       {std::pair{"A", "bacd"}, {"B", "bcd"}, {"DEV", "bad"}, {"", "abcd"}, {"Z", "bacd"}}) {
    EXPECT_EQ(IdsOf(list.LevelsSortedForAbTestBranch(branch)), order) << branch;
  }
}

// XYZ and PQ take the place of the first three levels, so d and e follow them. A shorter list ends
// after the Christmas scenes.
TEST_F(Levels, ChristmasScenesComeFirst) {
  const LevelList list{{}, {}, MakeLevels("XYZ"), MakeLevels("PQ")};
  EXPECT_EQ(IdsOf(list.WithChristmasLevels(MakeLevels("abcde"))), "XYZPQde");
  EXPECT_EQ(IdsOf(list.WithChristmasLevels(MakeLevels("a"))), "XYZPQ");
}

// The row for c appears twice, because increaseLevel() at the last level must report the end again
// and stay there. Level b is a HUNT level, but the main track plays it in NORMAL mode and takes
// over its huntAlpha of 30.
TEST_F(Levels, TheMainTrackStopsAtItsLastLevel) {
  RenovationGameApi::Timeline() = {
      .isInitialised = true, .showChallengesAfterLevel = 1, .hintTutorial = 1, .keysTutorial = 1};
  Notes enabledAt;
  const auto listening = RenovationGameApi::Gameplay().ChallengeEnabled.Subscribe(
      [&] { enabledAt.push_back(assets.currentLevelConfigVo.id); });
  assets.init();
  assets.levels = MakeLevels("abc");
  assets.levels[1].playMode = PlayMode::HUNT;
  assets.levels[1].huntAlpha = 30;

  using enum TutLevel;
  for (const auto& [id, lesson, alpha, ended] : {std::tuple{"a", BASE_GAME_MECHANICS, 55, false},
                                                 {"b", HINT, 30, false},
                                                 {"c", NONE, 55, true},
                                                 {"c", NONE, 55, true}}) {
    assets.loadLevel({});
    EXPECT_EQ(assets.currentLevelConfigVo.id, id);
    EXPECT_EQ(assets.currentPlayMode, PlayMode::NORMAL);
    EXPECT_EQ(Shared<TutorialSO>().tutLevel, lesson);
    EXPECT_EQ(Shared<GameSO>().huntAlpha(), alpha);
    EXPECT_EQ(assets.increaseLevel(), ended);
  }
  EXPECT_THAT(enabledAt, ElementsAre("b"));

  // Stored numbers outside the list lead to the nearest level.
  for (const auto& [stored, id] : {std::pair{-4, "a"}, {500, "c"}}) {
    Api::SetLevel(stored);
    assets.loadLevel({});
    EXPECT_EQ(assets.currentLevelConfigVo.id, id);
  }
}

TEST_F(Levels, AChallengeHasItsOwnLevelsAndModes) {
  // The assignment returns a reference to the challenge's own vector, so the next line changes the
  // challenge and not a copy.
  auto& levels = TimeChallengeManager::Instance().currentChallenge.emplace().levels = MakeLevels("xy");
  levels[1].playMode = PlayMode::HUNT;
  PlayerRecord::Instance().Initialise({.ch_IsOn = true, .ch_NumScenes = 2});
  Notes told;
  GameplayApi& gameplay = RenovationGameApi::Gameplay();
  gameplay.ChallengeLeelInreaserequest.Subscribe(assets,
                                                 [&](int level) { told.push_back(std::to_string(level)); });
  gameplay.ChallengeLevelCompleted.Subscribe(assets, [&] { told.push_back("completed"); });

  EXPECT_FALSE(assets.increaseLevel());
  assets.loadLevel({});
  EXPECT_EQ(assets.currentLevelConfigVo.id, "y");
  EXPECT_EQ(assets.PlayModeDesc(), "Find all of the coins in the scene");
  EXPECT_TRUE(assets.increaseLevel());
  EXPECT_THAT(told, ElementsAre("1", "completed"));
  EXPECT_EQ(Api::LoadUserData()->ch_Level, 2);
  EXPECT_EQ(Api::GetLevel(), 0);
}

// No quest fits the first record, so loading clears the active flag and falls back to the first
// main level.
TEST_F(Levels, AMissingQuestLeadsToTheMainTrack) {
  PlayerRecord::Instance().Initialise({.q_Level = 99, .q_IsOn = true});
  assets.loadLevel({});
  EXPECT_FALSE(PlayerRecord::Instance().HasActiveQuestOrChallenge());
  EXPECT_EQ(assets.currentLevelConfigVo.id, assets.levels[0].id);

  CreateSharedObject<QuestManager>(std::vector<Quest>(),
                                   std::vector{Quest{.scenes = MakeLevels("rst"), .isRoomQuest = true}});
  PlayerRecord::Instance().Initialise({.rq_Level = 1, .rq_IsOn = true});
  // Raises rq_Level from 1 to 2, the index of t in "rst".
  EXPECT_FALSE(assets.increaseLevel());
  assets.loadLevel({});
  EXPECT_EQ(assets.currentLevelConfigVo.id, "t");
}

TEST_F(Levels, AResetClearsPointsAndPopUpsButContinuesTheLevel) {
  GameSO& game = Shared<GameSO>();
  game.AllowPlay();
  game.SetElapsedSeconds(9);
  game.AddPoints(800);
  game.showingPopUp.SetFor(stage.Canvas());
  game.showingStore.SetFor(stage.Canvas());
  game.resetAll();
  EXPECT_TRUE(game.playingIsEnabled() && game.showingStore);
  EXPECT_EQ(game.seconds(), 9);
  EXPECT_FALSE(game.showingPopUp);
  EXPECT_EQ(game.gameScore(), 0);
}

}  // namespace
}  // namespace HiddenObject
