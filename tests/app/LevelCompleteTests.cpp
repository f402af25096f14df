#include "app/PanelTest.h"
#include "engine/text/Numbers.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/level/HOGGame.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using metagame::Api;

class LevelComplete : public PanelTest {
 protected:
  void ExpectHudIsRight() {
    EXPECT_EQ(HUDManager::Instance()->coinsDisplay->txt->text, WithThousandsSeparators(Api::GetCoins()));
    EXPECT_EQ(HUDManager::Instance()->starsDisplay->txt->text, WithThousandsSeparators(Api::GetStars()));
  }
  void LoadAgain() {
    const Ref level(HOGGame::Instance());
    level->reloadGameScene();
    driver->WaitUntil("the level to end", [&] { return !level; });
    driver->WaitForStartPanel();
  }
  static const UserDataVO& Record() { return AssetsManager::Instance().UserData(); }
};

TEST_F(LevelComplete, PaysAtOnceShowsItAndLeadsOn) {
  OpenStartPanel(11);
  Vantorel::RenovationGame::RenovationGameApi::Timeline().showQuestsAfterLevel = -1;
  driver->StartLevel();
  const int coins = Api::GetCoins();
  FinishLevelWithScore(20000);
  EXPECT_EQ(Api::GetCoins(), coins + 40);
  EXPECT_EQ(Api::GetStars(), 3);
  driver->Wait(2);
  const std::string starsOnTheWay = HUDManager::Instance()->starsDisplay->txt->text;
  EXPECT_EQ(starsOnTheWay, "0") << "the number changes when the stars have arrived";
  SaveScreenshot("complete-counting");
  driver->Wait(5);
  SaveScreenshot("complete");
  ExpectHudIsRight();
  EXPECT_EQ(TextOf("Result/Points/Number"), "20,000");
  EXPECT_EQ(TextOf("Result/Coins/Number"), "40");

  driver->Press("Continue");
  driver->WaitForStartPanel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 13");
  EXPECT_EQ(Api::GetCoins(), coins + 40);
  EXPECT_EQ(Api::GetStars(), 3);
  EXPECT_EQ(ads->interstitialsShown, 0);

  driver->StartLevel();
  FinishLevelWithScore(20000);
  driver->Press("Continue");
  driver->WaitForStartPanel();
  EXPECT_EQ(ads->interstitialsShown, 1) << "one advertisement after every fourth level";
}

TEST_F(LevelComplete, DoublingAndSkippingMayComeAtAnyMoment) {
  OpenStartPanel(11);
  Vantorel::RenovationGame::RenovationGameApi::Timeline().showQuestsAfterLevel = -1;
  const struct {
    double beforeDoubling, beforeSkip;
  } moments[] = {{0, 0}, {0, 3}, {2.6, 0.8}, {3.4, 9}};
  int stars = 0;
  for (const auto& [beforeDoubling, beforeSkip] : moments) {
    driver->StartLevel();
    FinishLevelWithScore(20000);
    driver->WaitFor("DoubleStars");
    driver->Wait(beforeDoubling);
    driver->Press("DoubleStars");
    driver->Tap("DoubleStars");
    driver->Wait(std::min(beforeSkip, 4.));
    driver->TapAt({4, 4});
    driver->Wait(beforeSkip > 4 ? 1 : 0.5);
    EXPECT_EQ(Api::GetStars(), stars += 6);
    ExpectHudIsRight();
    EXPECT_EQ(TextOf("Result/Score/Number"), "20,000");
    driver->Press("Continue");
    driver->WaitForStartPanel();
  }
  EXPECT_EQ(ads->interstitialsShown, 0) << "no interstitial after a rewarded advertisement";
}

TEST_F(LevelComplete, PointsOfAFailedAttemptCountForTheNextOne) {
  OpenStartPanel(11);
  ConfApi::Instance().Set(Conf::pointsToReachNextLevel, 10000);
  driver->StartLevel();
  const int coins = Api::GetCoins();
  FinishLevelWithScore(6000);
  driver->WaitFor("Explainer");
  SaveScreenshot("complete-explainer");
  driver->Press("Explainer/Frame/Dismiss");
  driver->TapAt({4, 4});
  SaveScreenshot("complete-short");
  EXPECT_EQ(TextOf("Verdict/Small"), "Score 6,000 out of 10,000\n to complete the Level");
  EXPECT_FALSE(driver->Find("DoubleStars") || driver->Find("Explainer"));
  EXPECT_EQ(Api::GetCoins(), coins + 12);
  EXPECT_EQ(Api::GetStars(), 0);

  driver->Press("Continue");
  driver->WaitForStartPanel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 12");
  EXPECT_EQ(TextOf("ProgressStar/Percent"), "60%");
  SaveScreenshot("start-again");
  driver->StartLevel();
  RunOutOfTime();
  driver->Press("Choices/Watch");
  driver->WaitUntilHidden("TimeOutPanel");
  FinishLevelWithScore(4000);
  EXPECT_EQ(Api::GetLevel(), 12);
  EXPECT_EQ(Api::GetStars(), 3);
}

TEST_F(LevelComplete, CarriedPointsSurviveRestartsAndFailedAttemptsButNotTheirLevel) {
  const auto timeOutTwice = [&] {
    driver->StartLevel();
    RunOutOfTime();
    driver->Press("Choices/Watch");
    driver->WaitUntilHidden("TimeOutPanel");
    RunOutOfTime();
  };
  const auto visitQuest = [&] {
    Provide<QuestManager>(std::vector{Quest{.scenes = {AssetsManager::Instance().levels[0]}}},
                          std::vector<Quest>());
    PlayerRecord::Instance().SwitchToQuestOrChallenge(&UserDataVO::q_IsOn);
    LoadAgain();
    PlayerRecord::Instance().LeaveQuestOrChallenge();
  };
  const struct {
    const char* what;
    std::function<void()> happens;
    bool kept;
  } cases[] = {{"a quest", visitQuest, true},
               {"a second time-out", timeOutTwice, true},
               {"another level", [&] { OpenStartPanel(12); }, false}};
  for (const auto& [what, happens, kept] : cases) {
    SCOPED_TRACE(what);
    Quit();
    std::filesystem::remove_all(settings.data);
    OpenStartPanel(11);
    ConfApi::Instance().Set(Conf::pointsToReachNextLevel, 10000);
    driver->StartLevel();
    FinishLevelWithScore(6000);
    LoadAgain();
    happens();
    OpenStartPanel(11);
    EXPECT_EQ(Shared<GameSO>().levelPoints(), kept ? 6000 : 0);
    EXPECT_EQ(driver->Find("ProgressStar") ? TextOf("ProgressStar/Percent") : "", kept ? "60%" : "");
  }
}

TEST_F(LevelComplete, TheFirstLevelDoublesForFreeAndLeadsHome) {
  OpenStartPanel(0);
  driver->StartLevel();
  FinishLevelWithScore(10);
  EXPECT_EQ(TextOf("Combo/Lock/Level"), "Level 3");
  SaveScreenshot("complete-locked");
  driver->Press("Result/Combo");
  EXPECT_EQ(TextOf("Combo/Hint/Words"), "Combo Bonus bar is coming in level 3");
  SaveScreenshot("complete-first");
  driver->Press("Continue");
  driver->Press("DoubleStars");
  EXPECT_EQ(Api::GetStars(), 6);
  EXPECT_EQ(ads->rewardedShown, 0);
  driver->LeaveResultPanel();
  EXPECT_EQ(Api::GetLevel(), 1);
}

TEST_F(LevelComplete, PromptsAfterALevelDoNotBlockThePlayer) {
  OpenStartPanel(8);
  driver->StartLevel();
  FinishLevelWithScore(20000);
  driver->Press("Left/Home");
  driver->Press("Deal/No");
  driver->WaitUntilLevelIsLeft();
  EXPECT_EQ(ads->interstitialsShown, 0);

  OpenStartPanel(12);
  driver->StartLevel();
  FinishLevelWithScore(20000);
  driver->Press("Left/Home");
  driver->WaitUntilLevelIsLeft();
  EXPECT_EQ(ads->interstitialsShown, 1);

  OpenStartPanel(15);
  driver->StartLevel();
  FinishLevelWithScore(20000);
  driver->Press("Continue");
  driver->Wait(3);
  EXPECT_TRUE(driver->Find("LevelCompletePanel")) << "the panel stays until the rating prompt is answered";
  driver->Press("RateUsPanel/Frame/Close");
  driver->WaitForStartPanel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 17");
}

TEST_F(LevelComplete, TheHostNamesAllStarsThatCanBeSpent) {
  OpenStartPanel(11);
  Api::IncrementStarsCount(2);
  driver->StartLevel();
  FinishLevelWithScore(20000);
  driver->WaitFor("DialogBox");
  EXPECT_THAT(TextOf("DialogBox/Words"), testing::StartsWith("Nice! You've now earned 5 stars"));
}

TEST_F(LevelComplete, AfterTheLastLevelOnlyHomeIsLeft) {
  OpenStartPanel(0);
  const int last = static_cast<int>(AssetsManager::Instance().levels.size()) - 1;
  OpenStartPanel(last);
  driver->StartLevel();
  FinishLevelWithScore(200000);
  EXPECT_EQ(TextOf("Verdict/Small"), "You've completed all the levels!\nMore coming soon!");
  driver->Press("Continue");
  driver->Wait(2);
  EXPECT_TRUE(driver->Find("DialogBox"));
  EXPECT_FALSE(driver->Find("Verdict/Small")) << "the host says this instead";
  SaveScreenshot("complete-last");
  driver->Press("Left/Home");
  driver->WaitUntilLevelIsLeft();
  EXPECT_EQ(Api::GetLevel(), last);
}

TEST_F(LevelComplete, AnUnlockedFeatureLeadsHome) {
  OpenStartPanel(5);
  driver->StartLevel();
  FinishLevelWithScore(20000);
  driver->Wait(1);
  driver->TapAt({4, 4});
  EXPECT_EQ(TextOf("Card/Ribbon/Title"), "Level 6 completed!");
  EXPECT_FALSE(driver->Find("Continue"));
  SaveScreenshot("unlock");
  driver->Press("Card/Action");
  SaveScreenshot("unlock-second");
  driver->Press("QuestReward/Action");
  driver->WaitUntilLevelIsLeft();
}

TEST_F(LevelComplete, AQuestPaysItsRewardsAndLeavesTheChallengeAlone) {
  OpenStartPanel(11);
  const Quest quest{.scenes = {AssetsManager::Instance().levels[0]},
                    .rewards = {{70, "coins"}, {2, "keys"}, {4, "time"}, {9, "moonbeams"}}};
  Provide<QuestManager>(std::vector{quest}, std::vector<Quest>());
  PlayerRecord::Instance().SwitchToQuestOrChallenge(&UserDataVO::q_IsOn);
  LoadAgain();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Quest level 1 of 1");
  driver->StartLevel();
  const int coins = Api::GetCoins(), keys = Record().NumKeys;
  FinishLevelWithScore(20000);
  driver->ClaimRewards();
  EXPECT_EQ(TextOf("Result/Ribbon/Title"), "Quest Level 1");

  const UserDataVO saved = *Api::LoadUserData();
  EXPECT_EQ(Api::GetCoins(), coins + 40 + 70);
  EXPECT_EQ(saved.NumKeys, keys + 2);
  EXPECT_EQ(saved.RemoveTimerEndLevel, 11 + 4);
  EXPECT_EQ(saved.q_Played, 1);
  EXPECT_TRUE(saved.DonationBoxUnlocked);
  EXPECT_FALSE(saved.ch_Completed);
  EXPECT_EQ(Api::GetStars(), 0);
  EXPECT_EQ(Api::GetLevel(), 11);
}

TEST_F(LevelComplete, TheEndOfAChallengeReturnsToTheMainTrack) {
  OpenStartPanel(11);
  const auto& levels = AssetsManager::Instance().levels;
  TimeChallengeManager::Instance().currentChallenge = {.reward = {{1, "hint"}},
                                                       .levels = {levels[0], levels[1]}};
  PlayerRecord::Instance().Change([](UserDataVO& record) {
    record.ch_IsOn = true;
    record.ch_NumScenes = 2;
    record.ch_Level = 1;
  });
  LoadAgain();
  SaveScreenshot("start-challenge");
  driver->StartLevel();
  FinishLevelWithScore(20000);
  driver->ClaimRewards();
  driver->TapAt({4, 4});
  EXPECT_EQ(TextOf("Left/Home/Label"), "Back");
  EXPECT_EQ(TextOf("Verdict/Small"), "You've completed all the challenges!\nTry again tomorrow!");
  SaveScreenshot("complete-challenge");
  EXPECT_TRUE(Api::LoadUserData()->ch_Completed);
  driver->Press("Continue");
  driver->WaitForStartPanel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 12");
}

}  // namespace
