/*
 * Tests the smaller screens beside the story in a sample museum, with emphasis on rewards that
 * must be paid once even if the player taps again. The fixture writes a story with one empty task
 * and six daily rewards, launches the museum and makes its buttons appear. Tests then open a
 * screen, act on it and compare the coins both immediately and after the screen has closed. The
 * last test shows a transition panel directly and checks the order of its callbacks.
 */
#include "app/GameTest.h"
#include "app/SampleBuilding.h"
#include "engine/canvas/Particles.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/economy/museum-side/SideButtons.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlayPanel.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/save/LocalSave.h"
#include "museum/launch/DailyRewardsManager.h"
#include "museum/launch/MetagameCore.h"
#include "museum/scripting/SequenceExecutor.h"
#include "museum/world/SampleMuseum.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using namespace HiddenObject;
using RenovationGame::RenovationGameApi;
using Zelbrook::Vtui::VtUserInterface;

// Adds daily rewards for six days. Day n gives 10 * n coins. The screen has no card for the sixth day.
void AddDailyRewards(RenoJsonContainer& museum) {
  // Reward and group share the day's number, so day 3 leads to group 3 and 30 coins.
  for (int day = 1; day <= 6; ++day) {
    const int rewardId = day, rewardGroupId = day;
    museum.RewardGroups.push_back({.RewardGroupId = rewardGroupId, .Rewards = {{"coin", 10 * day}}});
    museum.DailyRewards.push_back({rewardId, day, rewardGroupId});
  }
}

// Adds a story with one task, whose script is empty.
void AddStoryWithOneTask(RenoJsonContainer& museum) {
  const ActionMetadata actionThatEachStoryNeeds{
      .ActionId = 1, .EngineScope = "ObjectGroup", .EngineId = "ShowPlacementChoices"};
  museum.ActionsMetadata = {actionThatEachStoryNeeds};
  museum.Tasks = {{.TaskId = 1, .SequenceId = 1, .Cost = 1, .CostCurrency = "star", .TaskGroupId = 1}};
  museum.SequenceData.Sequences = {{.SequenceItemId = 1}};
  museum.TaskGroups = {
      {.TaskGroupId = 1, .Name = "Lobby", .RoomId = Sample::kLobby, .IsMainStoryline = true, .TaskIds = {1}}};
  museum.RewardTaskGroups = {{.RewardTaskGroupId = 1, .TaskGroups = {{1}}}};
}

// Fills the sample museum with just enough story for the game to start, and with amounts of coins
// that the tests can calculate.
RenoJsonContainer MakeMuseumWithDailyRewards() {
  RenoJsonContainer museum = Sample::MakeMuseumContent();
  AddStoryWithOneTask(museum);
  AddDailyRewards(museum);
  return museum;
}

class SideScreens : public GameTest {
 protected:
  // The content folder must exist and be set before Start. The sample has to be written after
  // Start and before Continue is pressed, so that the launch already works with it.
  void SetUp() override {
    settings.museum = true;
    settings.content = folder / "content";
    std::filesystem::create_directories(settings.content);
    Start();
    ReplaceMuseumWithSample(MakeMuseumWithDailyRewards(), settings.content);
    player->WaitFor("MainMenu");
    player->Press("Continue");
    // The main menu disappears before the launch has ended, so the test waits for the launch
    // itself and then for the loading screen.
    const auto hasLaunchEnded = [] { return MetagameCore::Current()->Completed; };
    player->WaitUntil("the launch to end", hasLaunchEnded);
    player->WaitUntilHidden("LoadingProcess");
    ShowMuseumButtons();
    player->Wait(0.5);
  }

  // In a new game, the museum's buttons appear when the first script of the story ends. This story has no
  // such script, so the function hides the buttons and shows them again, as a script would do.
  void ShowMuseumButtons() {
    // The lock must be released again, because a lock that remains would keep the story from going
    // on.
    SequenceExecutor::Current()->IncrementFocusLocks();
    SequenceExecutor::Current()->ReleaseFocusLock();
    player->WaitFor("NextLevel");
  }

  // Taps the button twice and presses the back key, before the animation of the coins begins.
  void ClaimTwice() {
    player->Press("Frame/Claim");
    player->Tap("Frame/Claim");
    player->PressBack();
  }

  static int Coins() { return BalanceManager::GetBalance("coin"); }
};

TEST_F(SideScreens, TheDonationBoxShowsItsCoinsAndPaysThemOnce) {
  EXPECT_FALSE(player->Find("MetagameDonationBoxButton"));
  PlayerRecord::Instance().Change([](auto& record) { record.DonationBoxUnlocked = true; });
  VtUserInterface::Instance()->TriggerOpen("MetagameDonationBoxButton");
  player->Wait(0.5);
  // 240 is just below the first picture and 250 just reaches it. The later amounts fall from 1000
  // to 500, which shows that a picture also disappears when the box gets emptier.
  const std::pair<int, std::string> fills[]{
      {240, ""}, {250, "Quarter"}, {1000, "Full"}, {750, "ThreeQuarters"}, {500, "Half"}};
  for (const auto& [coins, shown] : fills) {
    MetagameDonationBoxButton::SetDonationBoxCoins(coins);
    // Looks for all four pictures each time, so that a leftover picture is noticed too. For 240
    // the expected name is empty and matches none of them.
    for (const std::string picture : {"Quarter", "Half", "ThreeQuarters", "Full"})
      EXPECT_EQ(player->Find("Box/" + picture) != nullptr, picture == shown) << coins << " " << picture;
    EXPECT_EQ(player->Find("Button/Badge") != nullptr, shown == "Full") << coins;
    if (shown == "Full") player->TakePicture("side-buttons");
  }

  player->Press("MetagameDonationBoxButton/Button");
  player->Wait(0.6);
  // Changes the amount while the overlay is open. The text and the pile must both follow from 500
  // to 501, with one particle for each coin.
  MetagameDonationBoxButton::SetDonationBoxCoins(501);
  player->Wait(0.5);
  player->TakePicture("side-donations");
  player->Wait(1.5);
  EXPECT_EQ(TextOf("Box/Amount"), "501/1000");
  EXPECT_EQ(player->WaitFor("Pile").Get<Particles>()->Count(), 501);

  const int before = Coins();
  ClaimTwice();
  // The coins are credited at once, not at the end of the animation. The same check after the
  // overlay has closed shows that neither the second tap nor the animation pays again.
  EXPECT_EQ(Coins(), before + 501);
  player->Wait(0.4);
  player->TakePicture("side-donations-paying");
  player->WaitUntilHidden("DonationBoxOverlay");
  EXPECT_EQ(Coins(), before + 501);

  player->Press("MetagameDonationBoxButton/Button");
  player->Wait(0.6);
  EXPECT_EQ(TextOf("Box/Amount"), "0/1000");
  player->Press("Frame/Close");
  player->WaitUntilHidden("DonationBoxOverlay");
}

TEST_F(SideScreens, DueDailyRewardsArePaidOnce) {
  // Day 3 after day 2 pays 30 and day 5 after day 4 pays 50. Nothing is due when the streak has
  // already been claimed or is 0.
  const struct {
    int streak, claimedStreak, previousStreak, expectedCoins;
    bool hasHud = true;
  } cases[]{{.streak = 3, .claimedStreak = 2, .previousStreak = 0, .expectedCoins = 30},
            {.streak = 1, .claimedStreak = 0, .previousStreak = 3, .expectedCoins = 60},
            {.streak = 0, .claimedStreak = 4, .previousStreak = 4, .expectedCoins = 0},
            {.streak = 2, .claimedStreak = 2, .previousStreak = 2, .expectedCoins = 0},
            {.streak = 5, .claimedStreak = 4, .previousStreak = 5, .expectedCoins = 50, .hasHud = false}};
  DailyRewardsManager& daily = *DailyRewardsManager::Instance();
  for (const auto& day : cases) {
    SCOPED_TRACE(day.streak);
    daily.Data = {day.streak, day.claimedStreak};
    daily.OldRewardStreak = day.previousStreak;
    // This case has to stay last, because the destroyed HUD is not restored for the following
    // ones.
    if (!day.hasHud) HUDManager::Instance()->Self().Destroy();
    const int before = Coins();
    VtUserInterface::Instance()->TriggerOpen("DailyRewardsOverlay");
    player->Wait(2);
    player->TakePicture(fmt::format("side-daily-{}", day.streak));
    EXPECT_EQ(player->WaitFor("Days").Children().size(), 5u);
    day.expectedCoins > 0 ? ClaimTwice() : player->Press("Frame/Close");
    EXPECT_EQ(Coins(), before + day.expectedCoins);
    // The save is read before the overlay has closed, so the claim must already be on disk. The
    // claimed streak equals the current one even when nothing was paid: a streak of 0 replaces a
    // claimed 4.
    const auto saved = LocalSave::ReadNewestSave().save.value();
    EXPECT_EQ(saved.DailyRewardData.ClaimedRewardStreak, day.streak);
    player->WaitUntilHidden("DailyRewardsOverlay");
    player->Wait(0.1);
    // Without a HUD, the first part is true and the missing instance isn't touched.
    EXPECT_TRUE(!day.hasHud || !HUDManager::Instance()->disableInteractions);
  }
}

TEST_F(SideScreens, TheStoryWaitsUntilTheFinishedRoomScreenIsClosed) {
  std::vector<RoomID> chosen;
  auto& bridge = RenovationGameApi::Metagame();
  const auto listening = bridge.RoomQuestChosen.Subscribe([&](RoomID room) { chosen.push_back(room); });
  // Four ways to leave the screen: its button, a tap beside it, the back key, and the button that
  // leads to the room's quest.
  const std::function<void()> answers[]{[&] { player->Press("Frame/Close"); },
                                        [&] { player->TapAt({5, 200}); }, [&] { player->PressBack(); },
                                        [&] { player->Press("Frame/Play"); }};
  for (const auto& answer : answers) {
    bridge.FinishRoom(RoomID::MAIN_LOBBY);
    player->Wait(1);
    player->TakePicture("side-room");
    EXPECT_FALSE(SequenceExecutor::Current()->Idle());
    answer();
    player->WaitUntilHidden("RoomFinishedOverlay");
    player->Wait(0.5);
    // The way to the quest opens the tablet, and the story has to wait for that screen as well. It
    // goes on after the tablet is closed.
    if (VtUserInterface::Instance()->IsVisible("iPad")) {
      EXPECT_FALSE(SequenceExecutor::Current()->Idle());
      bridge.CloseUiElement("iPad");
      player->Wait(1);
    }
    EXPECT_TRUE(SequenceExecutor::Current()->Idle());
  }
  // Three of the four answers just close the screen, so the room is reported once.
  EXPECT_EQ(chosen, std::vector{RoomID::MAIN_LOBBY});
  RemoveWarningsContaining("iPad");
}

TEST_F(SideScreens, TheTransitionPanelCanBeShownRepeatedly) {
  auto& panel = Template::Load("hidden-object/transition/panel")
                    ->Copy<MetagameTransitionOverlayPanel>(VtUserInterface::Instance()->Self());
  // Both callbacks write into the same text, so it shows their order as well as their number. A
  // second round finds a panel that doesn't return to its initial state.
  std::string calls;
  for (int i = 0; i < 2; ++i) {
    panel.AnimateIn([&] { calls += "in "; });
    player->Wait(0.5);
    EXPECT_TRUE(player->Find("TransitionPanel/Cover"));
    panel.AnimateOut([&] { calls += "out "; });
    player->Wait(0.5);
    EXPECT_FALSE(player->Find("TransitionPanel/Cover"));
  }
  EXPECT_EQ(calls, "in out in out ");
}

}  // namespace
}  // namespace Vantorel::Museum
