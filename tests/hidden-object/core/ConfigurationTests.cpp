/*
 * Loads the game's configuration from a local server and checks the branch and the values that
 * result, including what remains when the download fails. Each load goes through the real
 * download, parsing and saving, because the fixture points the address of the content to its
 * server. The configuration object is shared, so a new start is imitated by clearing its state
 * while the saved copy stays. The order of loads within a test therefore matters. The order of the
 * levels is downloaded and kept in a similar way.
 */
#include "hidden-object/core/CoreTest.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "support/LocalServer.h"

namespace HiddenObject {
namespace {

constexpr char kDocument[] = R"({
  "meta": { "branches": [ {"branch": "A", "ratio": 50}, {"branch": "B", "ratio": 40} ],
            "minCompatibleVersion": {"major": 999, "minor": 4, "dev": 3} },
  "A": { "numHints": {"l10": 15, "l0": 5}, "numTimes": {"l0": 0, "x4": 5}, "keysInterval": {"l0": 1, "l4": 2},
         "points2coinsDivideBy": {"l0": 0}, "intAdShow": {"l0": 1, "l1": 0}, "numOfKeys": {}, "note": "ignored",
         "levelConfigs": ["a"], "wheel": {"hint": 4} },
  "B": { "numHints": {"l0": 70} } })";

class Configuration : public CoreTest {
 protected:
  Configuration() {
    Shared<Cdn>().BASE_URL = server.Address("/");
    server.SetPage("/config.json", kDocument);
  }

  // The preferences are left alone on purpose: the next load can then find the copy saved by an
  // earlier one.
  void ForgetLoadedConfiguration() {
    conf.selectedBranch.clear();
    conf.selectedWheel = {};
    conf.branchLoaded = false;
  }

  LocalServer server;
};

TEST_F(Configuration, ValuesDependOnTheLevel) {
  LoadConfiguration();
  // Values between two points are interpolated. At level 4, numHints is 5 + 10 * 4 / 10 = 9, and
  // levels outside the points use the nearest one. At level 2, numTimes is 2.5 and becomes 2; at
  // level 3, it is 3.75 and becomes 4.
  const std::tuple<int, const char*, int> cases[]{
      {-1, "numHints", 5}, {4, "numHints", 9}, {10, "numHints", 15},  {99, "numHints", 15},
      {2, "numTimes", 2},  {3, "numTimes", 4}, {3, "keysInterval", 0}};
  for (const auto& [level, key, value] : cases) {
    Api::SetLevel(level);
    EXPECT_EQ(conf.getInt(key), value) << key << " at " << level;
  }
  // The level is still 3 from the last row, so the value is 1 + 3 / 4. Reading this key as an
  // integer gave 0 above, just as numHints gives 0 as a float.
  EXPECT_EQ(conf.Get(Conf::keysInterval), 1.75f);
  EXPECT_EQ(conf.getFloat("numHints"), 0);
  EXPECT_TRUE(conf.getBool("intAdShow"));
}

TEST_F(Configuration, TypedKeysHaveFallbackValues) {
  LoadConfiguration();
  const std::string missing = "Branch A does not contain key: numOfKeys";
  EXPECT_THAT(stage.reports, AllOf(Contains(missing), Not(Contains(HasSubstr("numHints")))));
  stage.reports.clear();
  // The document says 0 here, which would be a division by zero for a divisor.
  EXPECT_EQ(conf.Get(Conf::points2coinsDivideBy), 1);
  EXPECT_EQ(conf.Get(Conf::numOfKeys), Conf::numOfKeys.fallback);
  // Without a typed key there is no fallback value, and a missing number is -1.
  EXPECT_EQ(conf.getInt("numOfKeys"), -1);
  EXPECT_THAT(stage.reports, ElementsAre(missing));
}

TEST_F(Configuration, ABranchIsAssignedOrChosenAtRandom) {
  Shared<PlayerBranch>().name = "B";
  LoadConfiguration();
  EXPECT_EQ(conf.Get(Conf::numHints), 70);
  EXPECT_EQ(ConfApi::GET_REMOTE_CONF(), "B");

  const MetaVO meta = ConfDocument::Parse(kDocument).meta;
  // The ratios are added up: 0 to 49 select A and 50 to 89 select B. They reach only 90 in total,
  // so 90 selects no branch.
  EXPECT_THAT((std::array{meta.ChooseAbTestBranch(0), meta.ChooseAbTestBranch(49),
                          meta.ChooseAbTestBranch(50), meta.ChooseAbTestBranch(90)}),
              ElementsAre("A", "A", "B", ""));
}

TEST_F(Configuration, AnUnknownBranchIsReplacedByTheSavedOrTheFirstOne) {
  // The order of the rows matters. The first unknown branch finds nothing saved and becomes A, the
  // first in the document. B is then loaded and saved, so the second unknown branch becomes B.
  for (const auto& [branch, hints] : {std::pair{"Z", 5}, {"B", 70}, {"Z", 70}}) {
    ForgetLoadedConfiguration();
    Shared<PlayerBranch>().name = branch;
    LoadConfiguration();
    EXPECT_EQ(conf.getInt("numHints"), hints);
  }
}

TEST_F(Configuration, WithoutADownloadTheSavedOrTheBuiltInConfigurationIsUsed) {
  // A refused, shortened or replaced answer and a document with unusable content must all count as
  // no download.
  const std::function<void()> failures[]{
      [&] { server.SetPage("/config.json", "", "503 Busy"); },
      [&] { server.SetRawAnswer("/config.json", "HTTP/1.1 200 OK\r\nContent-Length: 900\r\n\r\n{"); },
      [&] { server.SetPage("/config.json", "{}"); },
      [&] { server.SetPage("/config.json", "<html>Please log in to this hotel's network</html>"); },
      [&] { server.SetPage("/config.json", R"({"meta": {}, "A": {"numHints": {"lots": 1}}})"); },
      [&] { server.SetPage("/config.json", R"({"meta": {}, "A": {}, "version": 3})"); },
      [&] { server.SetPage("/config.json", R"({"meta": {"branches": []}, "A": {}})"); }};
  const auto expectAfterEach = [&](int expectedTimes, int wheelHints, size_t alertCount,
                                   const char* reportedBranch) {
    for (const auto& fail : failures) {
      fail();
      ForgetLoadedConfiguration();
      // The cloud has moved the player to another branch of the A/B test. Without a download, the game must
      // still use the saved branch.
      Shared<PlayerBranch>().name = "B";
      LoadConfiguration();
      EXPECT_EQ(ConfApi::GET_REMOTE_CONF(), reportedBranch);
      EXPECT_EQ(conf.getInt("numTimes"), expectedTimes);
      EXPECT_EQ(conf.selectedWheel.hint, wheelHints);
      EXPECT_THAT(alerts.titles, SizeIs(alertCount));
      alerts.titles.clear();
    }
  };
  // Nothing is saved yet, so the built-in values apply and the player is told once.
  expectAfterEach(Conf::numTimes.fallback, 3, 1, "N/A");
  server.SetPage("/config.json", kDocument);
  Shared<PlayerBranch>().name = "A";
  // A successful load saves branch A. The same failures must then go unnoticed by the player.
  LoadConfiguration();
  expectAfterEach(0, 4, 0, "A");
}

TEST_F(Configuration, AnUpgradeIsAskedForOnce) {
  LoadConfiguration();
  EXPECT_TRUE(conf.isUpgradeRequired);
  // The document demands version 999, but the second load doesn't ask again.
  LoadConfiguration();
  EXPECT_FALSE(conf.isUpgradeRequired);
  EXPECT_GT(AppVersionVO::Parse(" 1.5.0"), (AppVersionVO{1, 4, 3}));
  EXPECT_LT(AppVersionVO::Parse("0.9.9"), (AppVersionVO{1, 4, 3}));
}

TEST_F(Configuration, ALevelOrderIsDownloadedOnceUnlessItIsDamaged) {
  const auto fetch = [&] {
    std::string answer;
    // The manager must live until one of its two callbacks has been called, so it stays in this
    // scope while the world is stepped.
    const LevelConfigManager manager(
        "spring", [&](const LevelABConfigVO& order) { answer = order.name; }, [&] { answer = "failed"; });
    stage.StepUntil([&] { return !answer.empty(); });
    return answer;
  };
  server.SetPage("/spring.json", "", "404 Not Found");
  EXPECT_EQ(fetch(), "failed");
  server.SetPage("/spring.json", "{ half");
  EXPECT_EQ(fetch(), "failed");
  server.SetPage("/spring.json", R"({"Name": "Spring"})");
  EXPECT_EQ(fetch(), "Spring");
  // The damaged text above wasn't kept, but the valid one was, so the refusal no longer matters.
  server.SetPage("/spring.json", "", "403 Forbidden");
  EXPECT_EQ(fetch(), "Spring");
}

}  // namespace
}  // namespace HiddenObject
