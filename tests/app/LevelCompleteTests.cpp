/*
 * Finishes levels with a chosen score and checks the result panel: what is paid, what the panel
 * and the HUD show, which prompts and advertisements come up, and where the buttons lead. Balances
 * are read through Api and compared with the displayed texts, because the payment is made at once
 * while the numbers on the screen follow with their animations. Levels count from 0 in the code
 * and from 1 on the screen, so level 11 is shown as "Level 12". Quests and challenges are set up
 * by changing the shared managers and the player's record and then reloading the level.
 */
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
  void ExpectHudShowsBalances() {
    EXPECT_EQ(HUDManager::Instance()->coinsDisplay->txt->text, WithThousandsSeparators(Api::GetCoins()));
    EXPECT_EQ(HUDManager::Instance()->starsDisplay->txt->text, WithThousandsSeparators(Api::GetStars()));
  }
  void ReloadLevel() {
    // The reference turns false when the old level is destroyed. Waiting for that first makes sure
    // that the start panel found afterwards belongs to the new level.
    const Ref level(HOGGame::Instance());
    level->reloadGameScene();
    player->WaitUntil("the level to end", [&] { return !level; });
    player->WaitForStartPanel();
  }
  static const UserDataVO& Record() { return AssetsManager::Instance().UserData(); }
};

TEST_F(LevelComplete, PaysAtOnceAndLeadsToTheNextLevel) {
  OpenStartPanel(11);
  Vantorel::RenovationGame::RenovationGameApi::Timeline().showQuestsAfterLevel = -1;
  player->StartLevel();
  const int coins = Api::GetCoins();
  FinishLevelWithScore(20000);
  // 20,000 points bring 40 coins, one for every 500. They are on the account before the panel has
  // finished counting.
  EXPECT_EQ(Api::GetCoins(), coins + 40);
  EXPECT_EQ(Api::GetStars(), 3);
  player->Wait(2);
  const std::string starsOnTheWay = HUDManager::Instance()->starsDisplay->txt->text;
  EXPECT_EQ(starsOnTheWay, "0") << "the number changes when the stars have arrived";
  SaveScreenshot("complete-counting");
  player->Wait(5);
  SaveScreenshot("complete");
  ExpectHudShowsBalances();
  EXPECT_EQ(TextOf("Result/Points/Number"), "20,000");
  EXPECT_EQ(TextOf("Result/Coins/Number"), "40");

  player->Press("Continue");
  player->WaitForStartPanel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 13");
  // Continue must not pay a second time, so both balances are the same as before it was pressed.
  EXPECT_EQ(Api::GetCoins(), coins + 40);
  EXPECT_EQ(Api::GetStars(), 3);
  EXPECT_EQ(ads->interstitialsShown, 0);

  player->StartLevel();
  FinishLevelWithScore(20000);
  player->Press("Continue");
  player->WaitForStartPanel();
  // The level just finished is 12, which four divides; level 11 before it brought no
  // advertisement.
  EXPECT_EQ(ads->interstitialsShown, 1) << "one advertisement after every fourth level";
}

TEST_F(LevelComplete, StarsCanBeDoubledAndAnimationsSkippedAtAnyMoment) {
  OpenStartPanel(11);
  Vantorel::RenovationGame::RenovationGameApi::Timeline().showQuestsAfterLevel = -1;
  const struct {
    // Seconds to wait before the stars are doubled, and then before a tap skips the animations.
    // The pairs reach from an immediate tap to one after the animations have had time to run.
    double beforeDoubling, beforeSkip;
  } moments[] = {{0, 0}, {0, 3}, {2.6, 0.8}, {3.4, 9}};
  int stars = 0;
  for (const auto& [beforeDoubling, beforeSkip] : moments) {
    player->StartLevel();
    FinishLevelWithScore(20000);
    player->WaitFor("DoubleStars");
    player->Wait(beforeDoubling);
    player->Press("DoubleStars");
    // A second tap on the same button must not double again: each round adds 6 stars, which is 3
    // doubled once.
    player->Tap("DoubleStars");
    // The wait is capped at 4 seconds, and long cases get 1 second after the tap instead of 0.5.
    // The pair {3.4, 9} therefore waits 3.4, doubles, waits 4, taps and waits 1.
    player->Wait(std::min(beforeSkip, 4.));
    player->TapAt({4, 4});
    player->Wait(beforeSkip > 4 ? 1 : 0.5);
    // Stars add up over the rounds, so the expected total is raised inside the check: 6, 12, 18
    // and 24.
    EXPECT_EQ(Api::GetStars(), stars += 6);
    ExpectHudShowsBalances();
    EXPECT_EQ(TextOf("Result/Score/Number"), "20,000");
    player->Press("Continue");
    player->WaitForStartPanel();
  }
  // The rounds play levels 11 to 14, and level 12 is one after which an interstitial is otherwise
  // due.
  EXPECT_EQ(ads->interstitialsShown, 0) << "no interstitial after a rewarded advertisement";
}

TEST_F(LevelComplete, PointsOfAFailedAttemptCountForTheNextOne) {
  OpenStartPanel(11);
  // The target is put above the 6,000 points scored below, so that the first attempt falls short.
  ConfApi::Instance().Set(Conf::pointsToReachNextLevel, 10000);
  player->StartLevel();
  const int coins = Api::GetCoins();
  FinishLevelWithScore(6000);
  player->WaitFor("Explainer");
  SaveScreenshot("complete-explainer");
  player->Press("Explainer/Frame/Dismiss");
  player->TapAt({4, 4});
  SaveScreenshot("complete-short");
  EXPECT_EQ(TextOf("Verdict/Small"), "Score 6,000 out of 10,000\n to complete the Level");
  EXPECT_FALSE(player->Find("DoubleStars") || player->Find("Explainer"));
  // A failed attempt is paid at the same rate as a completed level, 6,000 / 500 = 12 coins, but
  // earns no stars.
  EXPECT_EQ(Api::GetCoins(), coins + 12);
  EXPECT_EQ(Api::GetStars(), 0);

  player->Press("Continue");
  player->WaitForStartPanel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 12");
  EXPECT_EQ(TextOf("ProgressStar/Percent"), "60%");
  SaveScreenshot("start-again");
  player->StartLevel();
  RunOutOfTime();
  player->Press("Choices/Watch");
  player->WaitUntilHidden("TimeOutPanel");
  // The 6,000 points kept from the first attempt and these 4,000 make exactly 10,000, which is
  // enough. The time-out in between must not have cost the kept points.
  FinishLevelWithScore(4000);
  EXPECT_EQ(Api::GetLevel(), 12);
  EXPECT_EQ(Api::GetStars(), 3);
}

TEST_F(LevelComplete, PointsOfFailedAttemptsAreKeptUntilAnotherLevelIsOpened) {
  // The first time-out is extended by watching an advertisement; the second one is left
  // unanswered.
  const auto timeOutTwice = [&] {
    player->StartLevel();
    RunOutOfTime();
    player->Press("Choices/Watch");
    player->WaitUntilHidden("TimeOutPanel");
    RunOutOfTime();
  };
  const auto visitQuest = [&] {
    // The quest has a single scene. Its flag is set before the reload, so that the level opened is
    // the quest's, and cleared afterwards, so that the next level belongs to the main track again.
    CreateSharedObject<QuestManager>(std::vector{Quest{.scenes = {AssetsManager::Instance().levels[0]}}},
                                     std::vector<Quest>());
    PlayerRecord::Instance().SetActiveQuestOrChallenge(&UserDataVO::q_IsOn);
    ReloadLevel();
    PlayerRecord::Instance().ClearActiveQuestOrChallenge();
  };
  const struct {
    const char* what;
    std::function<void()> action;
    bool keepsPoints;
  } cases[] = {{"a quest", visitQuest, true},
               {"a second time-out", timeOutTwice, true},
               {"another level", [&] { OpenStartPanel(12); }, false}};
  for (const auto& [what, action, keepsPoints] : cases) {
    SCOPED_TRACE(what);
    // The game is ended before its data folder is deleted, and each case then begins without
    // points from the case before it.
    Quit();
    std::filesystem::remove_all(settings.data);
    OpenStartPanel(11);
    ConfApi::Instance().Set(Conf::pointsToReachNextLevel, 10000);
    player->StartLevel();
    FinishLevelWithScore(6000);
    ReloadLevel();
    action();
    OpenStartPanel(11);
    // Kept points are 6,000 of 10,000, shown as 60%. Opening level 12 in between drops them,
    // although level 11 is opened again afterwards.
    EXPECT_EQ(Shared<GameSO>().levelPoints(), keepsPoints ? 6000 : 0);
    EXPECT_EQ(player->Find("ProgressStar") ? TextOf("ProgressStar/Percent") : "", keepsPoints ? "60%" : "");
  }
}

TEST_F(LevelComplete, TheFirstLevelDoublesStarsForFreeAndLeadsHome) {
  OpenStartPanel(0);
  player->StartLevel();
  // Ten points are enough here: the first level is completed and earns its 3 stars, which the free
  // doubling turns into 6.
  FinishLevelWithScore(10);
  EXPECT_EQ(TextOf("Combo/Lock/Level"), "Level 3");
  SaveScreenshot("complete-locked");
  player->Press("Result/Combo");
  EXPECT_EQ(TextOf("Combo/Hint/Words"), "Combo Bonus bar is coming in level 3");
  SaveScreenshot("complete-first");
  player->Press("Continue");
  // The doubling button still answers after Continue has been pressed, so the player does not lose
  // the gift by going on too early.
  player->Press("DoubleStars");
  EXPECT_EQ(Api::GetStars(), 6);
  EXPECT_EQ(ads->rewardedShown, 0);
  player->LeaveResultPanel();
  EXPECT_EQ(Api::GetLevel(), 1);
}

TEST_F(LevelComplete, PromptsAfterALevelDoNotBlockThePlayer) {
  OpenStartPanel(8);
  player->StartLevel();
  FinishLevelWithScore(20000);
  player->Press("Left/Home");
  // The offer has to be declined before the level is left. No interstitial is shown here, although
  // four divides 8 as it does 12 below.
  player->Press("Deal/No");
  player->WaitUntilLevelIsLeft();
  EXPECT_EQ(ads->interstitialsShown, 0);

  OpenStartPanel(12);
  player->StartLevel();
  FinishLevelWithScore(20000);
  player->Press("Left/Home");
  player->WaitUntilLevelIsLeft();
  EXPECT_EQ(ads->interstitialsShown, 1);

  OpenStartPanel(15);
  player->StartLevel();
  FinishLevelWithScore(20000);
  player->Press("Continue");
  // Time enough for the next level to open, if the prompt did not hold it back.
  player->Wait(3);
  EXPECT_TRUE(player->Find("LevelCompletePanel")) << "the panel stays until the rating prompt is answered";
  player->Press("RateUsPanel/Frame/Close");
  player->WaitForStartPanel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 17");
}

TEST_F(LevelComplete, TheHostNamesAllStarsThatCanBeSpent) {
  OpenStartPanel(11);
  // These 2 stars and the 3 earned by the level make the 5 that the host names.
  Api::IncrementStarsCount(2);
  player->StartLevel();
  FinishLevelWithScore(20000);
  player->WaitFor("DialogBox");
  EXPECT_THAT(TextOf("DialogBox/Words"), testing::StartsWith("Nice! You've now earned 5 stars"));
}

TEST_F(LevelComplete, AfterTheLastLevelThePlayerCanOnlyGoHome) {
  // Any level is opened first, because the list of levels is read from the running game to learn
  // which one is the last.
  OpenStartPanel(0);
  const int last = static_cast<int>(AssetsManager::Instance().levels.size()) - 1;
  OpenStartPanel(last);
  player->StartLevel();
  FinishLevelWithScore(200000);
  EXPECT_EQ(TextOf("Verdict/Small"), "You've completed all the levels!\nMore coming soon!");
  player->Press("Continue");
  player->Wait(2);
  EXPECT_TRUE(player->Find("DialogBox"));
  EXPECT_FALSE(player->Find("Verdict/Small")) << "the host says this instead";
  SaveScreenshot("complete-last");
  player->Press("Left/Home");
  player->WaitUntilLevelIsLeft();
  // The level number stays on the last level and does not run past the end of the list.
  EXPECT_EQ(Api::GetLevel(), last);
}

TEST_F(LevelComplete, AnUnlockedFeatureLeadsHome) {
  OpenStartPanel(5);
  player->StartLevel();
  FinishLevelWithScore(20000);
  player->Wait(1);
  player->TapAt({4, 4});
  EXPECT_EQ(TextOf("Card/Ribbon/Title"), "Level 6 completed!");
  // Features are presented on cards that take the place of Continue; the second card's button then
  // leads out of the level.
  EXPECT_FALSE(player->Find("Continue"));
  SaveScreenshot("unlock");
  player->Press("Card/Action");
  SaveScreenshot("unlock-second");
  player->Press("QuestReward/Action");
  player->WaitUntilLevelIsLeft();
}

TEST_F(LevelComplete, AQuestPaysItsRewardsAndLeavesTheChallengeAlone) {
  OpenStartPanel(11);
  // The last reward is of a kind that none of the checks below expects anywhere. It must not keep
  // the quest from ending or the other three from being paid.
  const Quest quest{.scenes = {AssetsManager::Instance().levels[0]},
                    .rewards = {{70, "coins"}, {2, "keys"}, {4, "time"}, {9, "moonbeams"}}};
  CreateSharedObject<QuestManager>(std::vector{quest}, std::vector<Quest>());
  PlayerRecord::Instance().SetActiveQuestOrChallenge(&UserDataVO::q_IsOn);
  ReloadLevel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Quest level 1 of 1");
  player->StartLevel();
  const int coins = Api::GetCoins(), keys = Record().NumKeys;
  FinishLevelWithScore(20000);
  player->ClaimRewards();
  EXPECT_EQ(TextOf("Result/Ribbon/Title"), "Quest Level 1");

  // Read back through LoadUserData instead of Record(), so that the rewards must have been stored
  // and not just applied in memory.
  const UserDataVO saved = *Api::LoadUserData();
  EXPECT_EQ(Api::GetCoins(), coins + 40 + 70);
  EXPECT_EQ(saved.NumKeys, keys + 2);
  // The "time" reward is kept as a level number: 4 levels counted from level 11 give 15.
  EXPECT_EQ(saved.RemoveTimerEndLevel, 11 + 4);
  EXPECT_EQ(saved.q_Played, 1);
  EXPECT_TRUE(saved.DonationBoxUnlocked);
  EXPECT_FALSE(saved.ch_Completed);
  // Quests run beside the main track. They pay coins for the score, 40 here, on top of the reward
  // of 70, but neither stars nor progress to another level.
  EXPECT_EQ(Api::GetStars(), 0);
  EXPECT_EQ(Api::GetLevel(), 11);
}

TEST_F(LevelComplete, TheEndOfAChallengeReturnsToTheMainTrack) {
  OpenStartPanel(11);
  const auto& levels = AssetsManager::Instance().levels;
  TimeChallengeManager::Instance().currentChallenge = {.reward = {{1, "hint"}},
                                                       .levels = {levels[0], levels[1]}};
  // The record points at the second of two scenes, so finishing a single level completes the whole
  // challenge.
  PlayerRecord::Instance().Change([](UserDataVO& record) {
    record.ch_IsOn = true;
    record.ch_NumScenes = 2;
    record.ch_Level = 1;
  });
  ReloadLevel();
  SaveScreenshot("start-challenge");
  player->StartLevel();
  FinishLevelWithScore(20000);
  player->ClaimRewards();
  player->TapAt({4, 4});
  EXPECT_EQ(TextOf("Left/Home/Label"), "Back");
  EXPECT_EQ(TextOf("Verdict/Small"), "You've completed all the challenges!\nTry again tomorrow!");
  SaveScreenshot("complete-challenge");
  EXPECT_TRUE(Api::LoadUserData()->ch_Completed);
  player->Press("Continue");
  player->WaitForStartPanel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Level 12");
}

}  // namespace
