/*
 * Opens the museum's screens one after another and measures what they show: controls must be
 * inside the display and large enough, and texts must fit. SetUp plays through the introduction
 * and moves the story on, so the tests start in the museum. Visit, Inspect and Leave form the
 * usual path: open a screen, let its animation pass, check it, and close it before the next one.
 * Other tests follow the effects of screens, such as rewards paid, a changed language or the order
 * in which the back key closes them.
 */
#include "app/GameTest.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/LongPressButton.h"
#include "engine/canvas/TextInput.h"
#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/economy/museum-side/SideButtons.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/text/Localization.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/launch/DailyRewardsManager.h"
#include "museum/scripting/intents/ChoiceIntents.h"
#include "museum/scripting/intents/StoryIntents.h"
#include "museum/scripting/intents/TaskIntents.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using namespace Zelbrook::Vtui;
using RenovationGame::RenovationGameApi;

// On a display 720 high, a control needs 80 and letters need 20; at a height of 1080, it is 120
// and 30.
constexpr float kSmallestControl = 40.f / 360;  // as a fraction of the screen's height
constexpr float kSmallestLetters = 20.f / 720;  // as a fraction of the screen's height
// Tolerance, in screen units, for controls that touch or barely cross the edge of the display.
constexpr float kSlack = 2;

// The search also finds components that are switched off, so these are removed afterwards. The
// pointers belong to the screen and must not be used after it has closed.
template <class T>
std::vector<T*> ShownIn(const Node& root) {
  std::vector<T*> all;
  root.GetAllInChildren(all);
  std::erase_if(all, [](T* each) { return !each->IsActiveAndEnabled(); });
  return all;
}

// Two opposite corners are enough, because both rectangles are parallel to the axes.
bool Holds(const Rect& outer, const Rect& inner) {
  const Rect room = outer.Grown(kSlack);
  return room.Contains({inner.x, inner.y}) && room.Contains(Vec2(inner.x, inner.y) + inner.Size());
}

// Tests the centres of the letters rather than their edges, so a slight overhang is accepted. An
// empty text counts as whole, because all_of is true for an empty range.
bool IsWhole(Text& text) {
  // Larger than the text's own area, because the invisible space at the end of a line may be outside of it.
  const Rect area = text.Self().LocalRect().Grown(text.FontSize() / 4);
  return std::ranges::all_of(std::views::iota(0, text.CharacterCount()),
                             [&](int letter) { return area.Contains(text.CharacterRect(letter).Centre()); });
}

// Opens the screens of the museum as a player who has completed the story up to the task with the id 3.
class ScreenTour : public GameTest {
 protected:
  // The museum mode has to be chosen before Start. The introduction must be over before the story
  // is moved on, because PassIntroduction waits for the first task to be completed.
  void SetUp() override {
    settings.museum = true;
    Start();
    PassIntroduction();
    constexpr int kLastCompletedTask = 3, kFromItsBeginning = 0;
    TaskManager::FastForwardToTask(kLastCompletedTask, kFromItsBeginning, /*isTaskPlayed=*/true,
                                   /*isTaskCompletedAtOnce=*/true);
    BalanceManager::TryGetCurrency("star")->SetCurrentBalance(12);
  }

  // Skips the film at the beginning of the story, and plays the first task without its tutorial.
  void PassIntroduction() {
    // The switch is turned on at the moment a task starts, so that the first task runs without
    // input. It is turned off at the end, because the tests make their own choices in later tasks.
    const auto automateFirstTask = TaskManager::TaskStarted().Subscribe(
        [](const auto&) { TaskManager::AutomateAllInteraction() = true; });
    player->WaitFor("MainMenu");
    player->Press("Continue");
    player->Press("Skip");
    player->WaitUntil("the first task", [] { return TaskManager::CompletedTaskCount() > 0; }, 30);
    Leave("TextTransitionAfterIntro");
    player->WaitFor("NextLevel");
    TaskManager::AutomateAllInteraction() = false;
  }

  // Checks that all controls of a screen are within the display and large enough for a finger, and that all
  // texts fit and are large enough to read on a phone.
  void Inspect(const std::string& address, const std::string& picture, double wait = 0.6) {
    // The picture is taken before the checks, so that it exists even when one of them fails.
    player->Wait(wait);
    player->TakePicture("tour-" + picture);
    // Stops here if the screen isn't open, because its instance is dereferenced next. This ends
    // Inspect, while the calling test goes on.
    ASSERT_TRUE(Ui().IsVisible(address)) << address;
    const Node& screen = Ui().TryGetInstance(address)->Self();
    for (Button* button : ShownIn<Button>(screen))
      if (!dynamic_cast<LongPressButton*>(button))
        InspectControl(button->Self());  // long-press buttons are invisible and only for developers
    for (TextInput* input : ShownIn<TextInput>(screen)) InspectControl(input->Self());
    for (Text* text : ShownIn<Text>(screen)) InspectText(*text);
  }

  void InspectText(Text& text) {
    EXPECT_TRUE(IsWhole(text)) << text.Self().Path();
    // Ratio between the height on the screen and the text's own height. If a text 40 units high
    // covers 60 on the screen, the scale is 1.5, and a font size of 16 counts as 24, enough for a
    // display 720 high.
    const float scale = text.Self().ScreenRect().height / text.Self().Size().y;
    EXPECT_TRUE(text.text.empty() ||
                text.FontSize() * scale >= kSmallestLetters * Ui().Self().ScreenRect().height)
        << text.Self().Path() << " has " << text.FontSize() * scale;
  }

  // A control may look smaller than a finger needs, if its tap margin makes up for it. The margin
  // is converted to screen units and counted on both sides: 60 plus 2 * 10 reaches the 80 needed
  // at a height of 720. The visible part alone must be inside the display.
  void InspectControl(RectNode& control) {
    const Rect place = control.ScreenRect(), screen = Ui().Self().ScreenRect();
    const Graphic* face = control.Get<Graphic>();
    const float margin = (face ? face->tapMargin : 0) * place.height / control.Size().y;
    EXPECT_GE(std::min(place.width, place.height) + 2 * margin, kSmallestControl * screen.height)
        << control.Path();
    EXPECT_TRUE(Holds(screen, place)) << control.Path();
  }

  // The address also serves as the name of the picture. Screens with slow animations need a longer
  // wait, or they are measured while they still move.
  void Visit(const std::string& address, UiIntentRef intent = nullptr, double wait = 0.6) {
    Ui().TriggerOpen(address, std::move(intent));
    Inspect(address, address, wait);
    Leave(address);
  }

  // Waits until the screen is really gone, because closing may take a while and the next screen
  // should not be measured below it.
  void Leave(const std::string& address) {
    Ui().Close(address);
    player->WaitUntil(address + " to go", [&] { return !Ui().IsVisible(address); });
  }

  static VtUserInterface& Ui() { return *VtUserInterface::Instance(); }
};

TEST_F(ScreenTour, TheMuseumsScreensAreWhole) {
  // The box is unlocked before its button is opened.
  HiddenObject::PlayerRecord::Instance().Change([](auto& record) { record.DonationBoxUnlocked = true; });
  Ui().TriggerOpen("MetagameDonationBoxButton");
  HiddenObject::MetagameDonationBoxButton::SetDonationBoxCoins(640);
  for (const TaskId task : std::vector<TaskId>{1, 2})
    Ui().TriggerOpen("TaskAvailableUi", std::make_shared<TaskIntent>(*RenoDatabase::TaskDefinition(task)));
  Inspect("TaskAvailableUi", "museum", 1.5);

  // High enough for both pages: the quest tests expect quests after level 6 and challenges after
  // level 17.
  BalanceManager::TryGetCurrency("currentlevel")->SetCurrentBalance(20);
  Ui().TriggerOpen("iPad", "quests");
  player->WaitFor("RoomQuests");  // the page must appear although it has never been opened before
  Leave("iPad");
  // The order matters: "List/0" and "RoomQuests" are not tabs but parts of the quest page, which
  // "QuestsTab" has to open first.
  const std::pair<const char*, std::vector<const char*>> tabbed[]{
      {"iPad", {"ToDoTab", "ChallengesTab", "QuestsTab", "List/0", "RoomQuests"}},
      {"MetagameSettings", {"SettingsTab", "OffersTab", "SupportTab"}}};
  for (const auto& [screen, tabs] : tabbed) {
    Ui().TriggerOpen(screen);
    for (const char* tab : tabs) {
      player->Press(tab);
      // Keeps the part after the last slash, so that "List/0" gives the picture name "tour-0" and
      // no subfolder.
      Inspect(screen, std::filesystem::path(tab).filename());
    }
    Leave(screen);
  }

  for (const char* screen : {"NotEnoughStars", "NameEntry", "WaitUi", "DonationBox"}) Visit(screen);
  Visit("MessageBox",
        UiIntentFactory::Create("Oops! Your feedback message failed to send, please try again"));
  const auto& longAway = MetagameSettings::Current().RenovationGameData()->RewardGroups.back().Rewards;
  for (const char* screen : {"MilestoneRewards", "RewardsPopup"})
    Visit(screen, std::make_shared<RewardsIntent>(longAway));

  Ui().TriggerOpen("FeedbackForm");
  // The field has to be selected before it accepts typed text. Five times 28 letters are 140, too
  // many for one line, so the label must wrap.
  player->Press("FeedbackForm/Message");
  for (int i = 0; i < 5; ++i) player->Type("A line that goes on and on. ");
  Inspect("FeedbackForm", "FeedbackForm");
  EXPECT_GT(player->WaitFor("FeedbackForm/Message/Label").Get<Text>()->LineCount(), 1);
  Leave("FeedbackForm");

  // The last step, because this overlay stays open.
  RenovationGameApi::Metagame().FinishRoom(RoomID::MAIN_LOBBY);
  Inspect("RoomFinishedOverlay", "RoomFinished", 1);
}

TEST_F(ScreenTour, TheLanguageCanBeChangedInTheSettings) {
  Ui().TriggerOpen("MetagameSettings");
  player->Press("Settings/Language");
  Inspect("Languages", "Languages");
  player->Press("Languages/LanguagePicker/DE");
  // The alert lies above the list of languages, so it has to be closed first.
  player->Press("AlertPanel/Frame/Close");
  player->Press("Languages/Close");
  EXPECT_EQ(Preferences::GetText("lang"), "de");
  EXPECT_TRUE(RemoveWarningsContaining(Localized("Language changed to ")));  // each alert is also logged
}

TEST_F(ScreenTour, TheBackKeyClosesAnAlertBeforeTheScreenBelow) {
  Ui().TriggerOpen("iPad");
  player->Wait(1);
  HiddenObject::PopUpManager::Instance()->ShowAlert("Title", "Message");
  player->Wait(1);
  player->PressBack();
  player->WaitUntilHidden("PopUpManager/AlertPanel");
  EXPECT_TRUE(Ui().IsVisible("iPad"));
  player->Wait(0.6);
  player->PressBack();
  player->WaitUntil("the hub to close", [] { return !Ui().IsVisible("iPad"); });
}

TEST_F(ScreenTour, DailyRewardsPayCoinsAndHints) {
  const auto hints = [] { return HiddenObject::PlayerRecord::Instance().Get().NumHints; };
  const struct {
    int streak, claimedStreak, previousStreak, expectedCoins, expectedHints;
  } cases[]{{.streak = 2, .claimedStreak = 1, .previousStreak = 0, .expectedCoins = 0, .expectedHints = 1},
            {.streak = 1, .claimedStreak = 0, .previousStreak = 3, .expectedCoins = 150, .expectedHints = 1}};
  // Both cases run in the same game, so the test compares differences, not balances. The streaks
  // must be set before the overlay opens.
  for (const auto& day : cases) {
    DailyRewardsManager::Instance()->Data = {day.streak, day.claimedStreak};
    DailyRewardsManager::Instance()->OldRewardStreak = day.previousStreak;
    const int coinsBefore = BalanceManager::GetBalance("coin"), hintsBefore = hints();
    Ui().TriggerOpen("DailyRewardsOverlay");
    Inspect("DailyRewardsOverlay", fmt::format("daily-{}", day.streak), 2);
    player->Press("Frame/Claim");
    player->WaitUntilHidden("DailyRewardsOverlay");
    EXPECT_EQ(BalanceManager::GetBalance("coin") - coinsBefore, day.expectedCoins);
    EXPECT_EQ(hints() - hintsBefore, day.expectedHints);
  }
}

TEST_F(ScreenTour, TheStorysScreensAreWhole) {
  player->Press("TaskListButton/Tasks");
  player->Press("Task/Do");
  // The parts of the dialogue may not exist at first and then fade in, so both presence and
  // opacity are tested.
  player->WaitUntil(
      "a line",
      [&] {
        const RectNode* parts = player->Find("Dialogue/Parts");
        return parts && parts->Opacity() > 0;
      },
      30);
  Inspect("StorySequenceFocus", "line", 1.2);
  // No further wait, because this screen is shown at the same time as the line.
  Inspect("SkipOverlay", "line", 0);
  Text& words = *player->WaitFor("Parts/Box/Words").Get<Text>();
  // Puts every line of the story into the real speech box, one after another. This finds lines
  // that are too long without playing the scenes in which they occur.
  for (const DialogueSlideDefinition& slide : RenoDatabase::AllDialogueSlideDefinitions()) {
    words.SetText(Localized(slide.DialogueText));
    EXPECT_TRUE(IsWhole(words)) << words.text;
  }
  player->Press("Skip");
  player->WaitUntil("a choice", [] { return Ui().IsVisible("PlacementUpgradeDialog"); }, 30);
  player->Wait(0.5);
  player->Press("Row/Option");
  Inspect("PlacementUpgradeDialog", "choice", 1);
  player->Press("Confirm");
  // The story's script goes on after the choice and must end before the screens below are opened.
  player->ReactToScreensUntilIdle();

  std::string lastPicture;
  for (const ActionCallDefinition& call : RenoDatabase::AllActionCallDefinitions()) {
    for (const auto& argument : call.Arguments) {
      // Remembers the picture named last, with its variables not yet filled in, for the final
      // screen after the loops.
      if (argument.StringValue.starts_with("intent:/FullscreenImage")) lastPicture = argument.StringValue;
      for (const std::string screen : {"Newspaper", "FullscreenImage", "TextTransition"}) {
        // The screens take their contents from the story's own calls, so new newspapers or
        // pictures are checked without a change here. Variables in the text are filled in before
        // the intent is created.
        if (argument.StringValue.starts_with("intent:/" + screen))
          Visit(screen, UiIntentFactory::Create(GlobalVariables::UnTemplate(argument.StringValue)), 1);
      }
    }
  }
  Visit("GameComplete", UiIntentFactory::Create(lastPicture), 1);
  // The screen is closed after each phase, so that every phase starts with a newly opened one.
  for (const std::string phase : {"Intro", "Wake", "NightMode"}) {
    Ui().TriggerOpen("DayEnd", "intent:/DayEnd?phase=" + phase);
    Inspect("DayEnd", "DayEnd" + phase, 3);
    Leave("DayEnd");
  }
}

}  // namespace
}  // namespace Vantorel::Museum
