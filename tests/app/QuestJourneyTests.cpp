/*
 * Plays the quest and challenge pages from start to finish: a test opens a page, reads its texts,
 * plays levels and compares the balances afterwards. In the tests that play, OpenHome comes first,
 * because it sets the clock and the energy from which expected values are derived. OpenPage then
 * shows a page, and WinLevels plays from the start panel to the result of the last level. The last
 * test needs no museum screen and checks the countdown texts by themselves.
 */
#include "app/SimpleMuseumTest.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "museum/interface/hub/ChallengeCountdown.h"
#include "museum/interface/hub/UIChallengesPanel.h"
#include "museum/interface/hub/UIQuestPanel.h"
#include "ui/UiElementInstance.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using namespace Vantorel::Museum;
using namespace Vantorel::RenovationGame;
using namespace Zelbrook::Utils;
using namespace Zelbrook::Vtui;
using namespace std::chrono_literals;
using enum CurrencyType;

// Tests the pages of quests and challenges. In the game, they are pages of the museum's menu, which looks
// like a tablet computer. Here, each page is shown alone on a screen.
class QuestJourney : public SimpleMuseumTest {
 protected:
  // Starts at the given museum level and leaves it again, so that the tests begin in the museum
  // with known numbers. The energy is set last, after the level has been left, so that 30 is the
  // value from which the tests count.
  void OpenHome(int level) {
    OpenStartPanelOfMuseumLevel(level);
    BalanceManager::RegisterCurrencies(Metagame().GetActiveCurrencies());
    Metagame().ReturnToMetagame();
    player->WaitUntilLevelIsLeft();
    // Very slow, so that hours of absence don't fill the energy.
    ConfApi::Instance().Set(Conf::energyRenewAfterMinutes, 5000);
    // Moves the clock to 12:30:30 of the current day, whatever the real time is. Midnight is then
    // 11 h 29 min 30 s away. The extra half minute keeps the displayed "11h 29m" stable while a
    // test makes its way to the check.
    Shared<Calendar>().offset = LocalToday() + 12h + 30min + 30s - LocalNow();
    player->Wait(0.1);
    CurrencyOf(LivesOrEnergy).SetCurrentBalance(30);
  }

  // Does what the museum's menu does when the player selects a page.
  static void SelectInMuseumMenu(auto& page) { page.activateFromIpad(); }

  // Returns a screen that contains only the page of this template. It has the name of the museum's menu, so
  // that it replaces the menu.
  std::shared_ptr<UiElement> MakeMenuWithSinglePage(const char* pageTemplate) const {
    // The tests also wait for this name to be hidden when a quest begins.
    constexpr char kMenuName[] = "Hub";
    // Compares the screen with 4:3 in whole numbers. 1280 x 720 gives 3840 > 2880 and thus the
    // width 1300; 800 x 600 gives 2400 on both sides and thus 1200.
    const bool isWideScreen = settings.width * 3 > settings.height * 4;
    const std::string menuTemplate = fmt::format(
        R"({{ "name": "{}", "rect": {{ "size": [{}, 680] }}, "components": [ {{ "type": "UiElementInstance" }} ],
              "children": [ {{ "use": "museum/hub/{}" }} ] }})",
        kMenuName, isWideScreen ? 1300 : 1200, pageTemplate);
    const auto menu =
        std::make_shared<UiElement>(UiElement{.Name = kMenuName, .Layer = UiDefinitions::Layers().back()});
    menu->PanelPrefab = Template::FromText(menuTemplate, kMenuName);
    return menu;
  }

  // Opening the screen is not enough: the page is also selected, and half a second passes before
  // the caller looks at it. The template must contain a component of the type Page, because the
  // result of the search is dereferenced at once. The returned reference points into the opened
  // screen, so use it only while that screen exists.
  template <class Page>
  Page& OpenPage(const char* templateName) {
    const auto menu = MakeMenuWithSinglePage(templateName);
    Page& page = *Metagame().OpenUiElement(menu, "")->Self().GetInChildren<Page>();
    SelectInMuseumMenu(page);
    player->Wait(0.5);
    return page;
  }

  void WinLevel() {
    player->StartLevel();
    FinishLevelWithScore(20000);
  }
  // Leaves the result of the last level open, so that the caller can examine what follows it. With
  // a count of 4, Continue is pressed three times, between the wins; with a count of 1, not at
  // all.
  void WinLevels(int count) {
    player->WaitForStartPanel();
    for (WinLevel(); --count > 0; WinLevel()) {
      player->Press("Continue");
      WaitForNextLevel();
    }
  }
  // The element may not exist yet, so its presence is tested before its text is read. Repeated
  // polling also catches a text that is shown briefly, such as a running number.
  void WaitForText(const std::string& name, const std::string& text) {
    player->WaitUntil(
        name + " to say " + text, [&] { return player->Find(name) && TextOf(name) == text; }, 15);
  }
};

TEST_F(QuestJourney, CompletingTheFirstQuestUnlocksTheSecond) {
  OpenHome(5);
  auto& page = OpenPage<UIQuestPanel>("quests");
  EXPECT_EQ(TextOf("Unavailable/Words"), "Quests will be available after level 6.");
  SaveScreenshot("quests-early");
  // The page is already open, so it has to be selected again to take notice of the new level.
  CurrencyOf(CurrentLevel).SetCurrentBalance(6);
  SelectInMuseumMenu(page);
  SaveScreenshot("quests");
  EXPECT_TRUE(player->Find("0/Face/DonationBox"));
  player->Press("List/1");
  EXPECT_EQ(TextOf("Status"), "You have to complete previous quests to play this one");
  EXPECT_FALSE(player->Find("Details/Play"));
  player->Press("Details/Close");
  player->Press("Sheet/Next");
  EXPECT_EQ(TextOf("1/Face/Title"), "The Founder's Secret");
  // The second sheet ends with the second quest, so there is neither a way forward nor a third
  // entry.
  EXPECT_FALSE(player->Find("Sheet/Next") || player->Find("List/2"));
  player->Press("Sheet/Previous");
  player->Press("List/0");
  EXPECT_EQ(TextOf("Details/Progress/Label"), "Scene 1 of 4");
  EXPECT_EQ(TextOf("Rewards/4/Amount"), "2 levels");
  SaveScreenshot("quest-details");
  player->Press("Details/Play");
  player->WaitUntilHidden("Hub");

  WinLevels(4);
  SaveScreenshot("claim-quest");
  // The balance before the last win: three levels have paid 40 each, which makes 1120. The last
  // level adds 40 and the quest 200, so the balance ends at 1360.
  const int before = 1000 + 3 * 40;
  EXPECT_EQ(Balance(PrimaryCurrency), before + 200 + 40);
  const std::string events = ReadText(DataFolder() / "services/analytics.log").value();
  // The quest must be reported as complete before the level that completed it. A missing quest
  // event fails too, because find then returns npos, which is less than nothing.
  EXPECT_LT(events.find("Q_ChallengeComplete"), events.rfind("Q_LevelComplete"));
  player->Press("Claim");
  // The counter runs from 1120 to 1320, without the 40 coins of the last level, which are not part
  // of the quest's reward. Wait for the first number directly after the claim, before the counter
  // moves on.
  WaitForText("Applying/Item/Amount", std::to_string(before));
  WaitForText("Applying/Item/Amount", "1,320");
  SaveScreenshot("claim-counting");
  player->WaitFor("LevelCompletePanel", 20);
  player->Press("Card/Action");
  player->WaitFor("FeatureUnlockInfoPanel/Frame/DonationBox", 15);
  SaveScreenshot("feature-info");
  player->PressBack();
  player->WaitUntilHidden("FeatureUnlockInfoPanel");

  OpenPage<UIQuestPanel>("quests");
  EXPECT_TRUE(player->Find("1/Face/Current") && player->Find("0/Face/Done"));
  // The donation box was announced as the first quest's unlocked feature, so its mark disappears
  // once that quest is done.
  EXPECT_FALSE(player->Find("0/Face/DonationBox") || player->Find("2/Face/Progress"));
}

TEST_F(QuestJourney, TheQuestOfAFinishedRoomUnlocksFurniture) {
  OpenHome(13);
  // The callbacks below hold references to these lists, so they may be called only while this test
  // runs.
  std::vector<ModelId> unlocked, visited, pictured;
  // The comma operator records the model first and then returns the answer for the caller.
  Metagame().RewardFurnitureUnlocked = [&](auto model) { return unlocked.push_back(model), true; };
  Metagame().GotoRewardFurnitureRequested = [&](auto model) { return visited.push_back(model), true; };
  Metagame().ShowModelPicture = [&](RectNode&, auto model) { return pictured.push_back(model), false; };
  // With the lobby as the only finished room, one page can show both a locked quest and an
  // available one.
  Metagame().SetRoomFinishedFunc([](RoomID room) { return room == RoomID::MAIN_LOBBY; });
  auto& page = OpenPage<UIQuestPanel>("quests");
  player->Press("RoomQuests");
  SaveScreenshot("room-quests");
  page.QuestThumbs_arr.resize(2);
  page.ShowRoomQuests(RoomID::ANCIENT_EGYPT);
  EXPECT_EQ(TextOf("List/0/Face/Title") + ": " + TextOf("Status"),
            "The Pharaoh's Cat: You need to unlock this room in Museum first");
  SaveScreenshot("quest-locked");
  page.ShowRoomQuests(RoomID::MAIN_LOBBY);
  EXPECT_EQ(TextOf("Rewards/4/Amount"), "Décor");
  player->Press("Details/Play");

  // The third level is played separately, because the state just before its end is needed for
  // comparison.
  WinLevels(2);
  player->Press("Continue");
  WaitForNextLevel();
  EXPECT_EQ(TextOf("Ribbon/Title"), "Quest level 3 of 3");
  player->StartLevel();
  // Read from the newest save before the list is emptied. Whatever the list holds later was saved
  // when the level ended.
  const int hints = saves.back().NumHints;
  saves.clear();
  FinishLevelWithScore(20000);
  EXPECT_FALSE(saves.empty());
  for (const UserDataVO& saved : saves) {
    // Two more hints, the quest marked as played and its level back at 0 belong together. A save
    // with just some of these changes could lose the reward or pay it twice if the game ended
    // there.
    EXPECT_EQ(std::tuple(saved.NumHints, saved.rq_Played, saved.rq_Level), std::tuple(hints + 2, 1, 0))
        << "each save contains all changes or none";
  }
  // Three levels at 40 coins and 150 for the quest: 1000 + 120 + 150 = 1270.
  EXPECT_EQ(Balance(PrimaryCurrency), 1000 + 3 * 40 + 150);
  // Each of the three levels costs 5 energy and the reward gives 25: 30 - 15 + 25 = 40.
  EXPECT_EQ(Balance(LivesOrEnergy), 30 - 3 * 5 + 25);
  EXPECT_EQ(std::pair(Balance(CurrentLevel), Balance(Progression)), std::pair(13, 1));
  // The furniture is unlocked before Claim is pressed, so the reward doesn't depend on the claim
  // screen.
  EXPECT_EQ(unlocked, std::vector<ModelId>{9001});

  player->Wait(1);
  EXPECT_EQ(TextOf("ClaimScreen/Panel/Ribbon/Title"), "Opening Day");
  EXPECT_FALSE(player->Find("LevelCompletePanel")) << "the panel opens after the rewards were claimed";
  player->Press("Claim");
  player->WaitFor("Unlocked", 20);
  EXPECT_EQ(TextOf("Applying/Type"), "Custom Décor");
  SaveScreenshot("claim-decor");
  // Drops the requests made so far, so that the next check counts just the picture for the
  // completion card.
  pictured.clear();
  WaitForText("Card/Ribbon/Title", "Room Quest Completed");
  EXPECT_EQ(pictured, std::vector<ModelId>{9001});
  SaveScreenshot("unlock-decor");
  player->Press("Card/Action");
  player->WaitUntilLevelIsLeft();
  player->WaitUntil("the way to the decor", [&] { return !visited.empty(); });
  EXPECT_EQ(visited, std::vector<ModelId>{9001});

  Metagame().SetRoomFinishedFunc([](RoomID) { return true; });
  OpenPage<UIQuestPanel>("quests").ShowRoomQuests(RoomID::FRONT_GARDEN);
  EXPECT_TRUE(player->Find("Details/Play")) << "the quest is available although its room was finished later";
}

TEST_F(QuestJourney, AChallengeIsReplacedAtMidnight) {
  OpenHome(11);
  OpenPage<UIChallengesPanel>("challenges");
  EXPECT_EQ(TextOf("Unavailable/Words"), "Challenges will be available after level 17.");
  CurrencyOf(CurrentLevel).SetCurrentBalance(17);
  RenovationGameApi::Gameplay().RequestChallengeEnabled();
  EXPECT_EQ(TextOf("Today/Scene/Time/Words"), "Expires in 11h 29m");
  EXPECT_FALSE(player->Find("Tomorrow/Foot/Play"));
  SaveScreenshot("challenges");
  player->Press("Today/Foot/Play");
  WinLevels(1);
  player->LeaveResultPanel();
  OpenPage<UIChallengesPanel>("challenges");
  EXPECT_EQ(TextOf("Today/Foot/Bar/Words"), "Completed 1 of 3");
  SaveScreenshot("challenges-begun");
  player->Press("Today/Foot/Play");

  // Together with the win before the page was reopened, this makes three. The challenge is thus
  // continued, not begun again.
  WinLevels(2);
  SaveScreenshot("claim-challenge");
  player->Press("Claim");
  player->WaitFor("ComeBack", 20);
  SaveScreenshot("claim-come-back");
  player->LeaveResultPanel();
  EXPECT_EQ(Balance(PrimaryCurrency), 1000 + 3 * 40 + 160);
  OpenPage<UIChallengesPanel>("challenges");
  EXPECT_EQ(TextOf("Today/Foot/Bar/Words"), "Completed");
  EXPECT_FALSE(player->Find("Today/Foot/Play"));
  SaveScreenshot("challenges-completed");

  // Must be read before midnight, because tomorrow's challenge then moves to today's card.
  const std::string promised = TextOf("Tomorrow/Name");
  // Leads from about 12:30 to about 0:30 of the next day.
  Shared<Calendar>().offset += 12h;
  WaitForText("Today/Name", promised);
  EXPECT_TRUE(player->Find("Today/Foot/Play"));
  // Ends the new challenge at once, so that its expiry is seen without another change of the day.
  player->WaitFor("Today").Get<DailyChallengeTask>()->SetEndTimeInSecondsFromNow(0);
  WaitForText("Today/Foot/Bar/Words", "Expired");
  EXPECT_FALSE(player->Find("Today/Foot/Play"));
  SaveScreenshot("challenges-expired");
}

TEST_F(QuestJourney, PagesOpenDespiteDamagedFiles) {
  OpenHome(17);
  const auto thumb = QuestProgress{.quest = QuestManager::Instance().levelQuests_arr[0]}.LevelPreviewFile(0);
  // Networks with a login page can deliver such a text in place of a picture, so the file exists
  // but can't be decoded.
  ASSERT_TRUE(WriteFile(thumb, "<html>Please log in</html>"));
  const Ref page(OpenPage<UIQuestPanel>("quests"));
  player->WaitUntil("the error page to go",
                    [&] { return RemoveWarningsContaining("loading preview image"); });
  // Selects the page once more after the failure was noticed, so that the picture gets a second
  // chance to load.
  SelectInMuseumMenu(*page);
  player->WaitUntil("the picture", [&] { return page->QuestThumbs_arr[0]->preview->img->IsEnabled(); });

  ASSERT_TRUE(WriteFile(ChallengeFiles{.isNext = false}.ChallengeFile(), R"({"numScenes": 3})"));
  OpenPage<UIChallengesPanel>("challenges");
  EXPECT_EQ(TextOf("ChallengePage/Unavailable/Words"), "Challenges are not available");
  EXPECT_TRUE(RemoveWarningsContaining("Could not read and de-serialise"));
}

TEST_F(QuestJourney, AChallengeCardShowsTheRemainingTime) {
  Start();
  const TimeChallenge challenge{.startDate = "2031-05-17T08:00:00", .endDate = "2031-05-18T12:00:00"};
  // 51 hours before the start are 2 days and 3 hours, and the text has no seconds at that
  // distance; 2 hours before, it has them. At the exact end, the challenge counts as over and the
  // text is empty.
  const std::pair<LocalTime, const char*> cases[]{{challenge.Start() - 51h, "Available in 2d 3h 0m"},
                                                  {challenge.Start() - 2h - 5s, "Available in 2h 0m 5s"},
                                                  {challenge.End() - 90min, "Expires in 1h 30m"},
                                                  {challenge.End() - 45s, "Expires in 0h 0m  45s"},
                                                  {challenge.End(), ""}};
  for (const auto& [now, text] : cases) EXPECT_EQ(ChallengeCountdown::At(now, challenge).text, text);
}

}  // namespace
