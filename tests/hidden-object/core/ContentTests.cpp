/*
 * Checks that the game's own content fits the code: configuration keys and ranges, reachable
 * scores, the order of levels and the scenes themselves. Configuration and level lists are
 * examined as data, while the scenes are actually loaded, one after the other. A failure here
 * usually calls for a change to the content, or to the limits declared with the keys.
 */
#include "engine/files/Content.h"
#include "hidden-object/core/CoreTest.h"
#include "hidden-object/core/helpers/LenientJson.h"
#include "hidden-object/core/levels/LevelList.h"

namespace HiddenObject {
namespace {

using StarterContent = CoreTest;

// The art set alone isn't enough to identify a scene, because the same set can occur with several
// scene numbers.
std::string SceneOf(const LevelConfigVO& level) {
  return fmt::format("{}/{}", level.artset, level.sceneIDX);
}

std::vector<Quest> QuestsOf(const std::string& file) {
  return ReadLeniently<std::vector<Quest>>(ReadContentText(file).value(), file).value();
}

TEST_F(StarterContent, EveryBranchContainsExactlyTheKnownKeysWithValidValues) {
  const auto document = ConfDocument::Parse(ReadContentText("cdn/config.json").value());
  // The branch is a copy, so erasing keys from it leaves the document intact.
  for (auto [id, branch] : document.branches_dic) {
    // A template is needed because the keys hold different number types. A key is erased once
    // checked, so whatever is left at the end is unknown to the code.
    const auto check = [&, &branch = branch]<class T>(const ConfKey<T>& key) {
      SCOPED_TRACE(key.name);
      const auto inRange = AllOf(Ge(double(key.least)), Le(double(key.most)));
      EXPECT_THAT(double(key.fallback), inRange);
      EXPECT_THAT(branch[key.name], Not(IsEmpty()));
      for (const ConfApiValPair& point : branch[key.name])
        EXPECT_THAT(double(point.val) + point.val_f, inRange);
      branch.erase(key.name);
    };
    for (const Conf::AnyKey& key : Conf::kAll) std::visit(check, key);
    EXPECT_THAT(branch, IsEmpty());
    EXPECT_TRUE(document.prizeWheels.contains(id));
  }
}

TEST_F(StarterContent, AQuarterOfQuickFindsIsEnoughToWinAnyLevel) {
  LoadConfiguration();
  for (int level = 0; level < 80; ++level) {
    Api::SetLevel(level);
    const int wanted = conf.Get(Conf::pointsToReachNextLevel),
              forAThing = conf.Get(Conf::normalScoreIncrement);
    // A quick find earns the bonus on top of the normal score, and both are doubled.
    const int forAQuickOne = 2 * (forAThing + conf.Get(Conf::comboBonusMultiplier));
    for (const auto& things : {Conf::numOfItemsPerGame, Conf::nuOfHuntObjects}) {
      SCOPED_TRACE(fmt::format("{} {}", things.name, level));
      // Up to level 10, no quick finds are assumed. Later the division rounds down: of 10 things,
      // 2 are found quickly and 8 at the normal score.
      const int count = conf.Get(things), quick = level <= 10 ? 0 : count / 4;
      EXPECT_GE((count - quick) * forAThing + quick * forAQuickOne, wanted);
      EXPECT_GE(2 * count * forAThing, wanted) << "a second attempt always has enough points";
    }
  }
}

TEST_F(StarterContent, EveryBranchHasEachSceneOnce) {
  const LevelList list = LevelList::Read();
  for (const char* branch : {"A", "B", "DEV"}) {
    const auto levels = list.WithChristmasLevels(list.LevelsSortedForAbTestBranch(branch));
    EXPECT_THAT(levels, SizeIs(80));
    // Eight levels in a row share a scene number, so levels 0 to 7 have 0 and level 79 has 9.
    for (int level = 0; level < std::ssize(levels); ++level) EXPECT_EQ(levels[level].sceneIDX, level / 8);
    std::set<std::string> scenes;
    for (const LevelConfigVO& level : levels) EXPECT_TRUE(scenes.insert(SceneOf(level)).second) << level.id;
    // Two neighbouring levels must not show the same art set.
    EXPECT_TRUE(std::ranges::adjacent_find(levels, {}, &LevelConfigVO::artset) == levels.end()) << branch;
  }
  EXPECT_THAT(stage.reports, IsEmpty());
}

TEST_F(StarterContent, EverySceneOfTheListsLoadsWithEnoughItems) {
  LoadConfiguration();
  assets.init();
  for (const char* file : {"levels/quests.json", "levels/room-quests.json"}) {
    for (int place = 0; const Quest& quest : QuestsOf(file)) {
      EXPECT_EQ(quest.idx, place++);
      EXPECT_THAT(quest.rewards, SizeIs(Ge(5u)));
      // The scenes of the quests are added to the normal levels so that loadLevel can reach them
      // by their index.
      assets.levels.insert(assets.levels.end(), quest.scenes.begin(), quest.scenes.end());
    }
  }
  // The number of things to find depends on the level. It is read once beyond the last level and
  // then demanded of each scene.
  Api::SetLevel(static_cast<int>(assets.levels.size()));
  const size_t mostThings = conf.Get(Conf::numOfItemsPerGame);

  std::set<std::string> seen;
  for (int level = 0; level < std::ssize(assets.levels); ++level) {
    // A scene that several levels or quests use is loaded once.
    if (!seen.insert(SceneOf(assets.levels[level])).second) continue;
    SCOPED_TRACE(SceneOf(assets.levels[level]));
    Api::SetLevel(level);
    assets.loadLevel({});
    // A failed load may ask the player a question instead of finishing, so that ends the wait as
    // well.
    stage.StepUntil([&] { return assets.currentLevelLoaded || alerts.answer; });
    ASSERT_THAT(stage.reports, IsEmpty());
    ASSERT_TRUE(assets.currentLevelLoaded);
    EXPECT_GT(assets.scene->normalItems.size(), mostThings);
  }
}

}  // namespace
}  // namespace HiddenObject
