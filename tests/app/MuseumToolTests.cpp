/*
 * Drives the developers' tools of the museum from outside: command-line options, the debug panel,
 * console commands, probes and exports. Most tests pass arguments to Launch(), which starts the
 * game and waits for the end of the launch, and then compare the game's state, files or warnings
 * with what the tool should have changed. Tests of the panel call OpenPanel() before they use
 * Row() or TapRow(), and call it again after an action that closes the panel. Tests that don't
 * need the museum call Start() directly.
 */
#ifdef QUORVANE_DEVELOPMENT

#include "GameTest.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/DropDown.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Switch.h"
#include "engine/canvas/TextInput.h"
#include "engine/files/Files.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/tasks/TaskRunner.h"
#include "museum/data/text/Localization.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/launch/MetagameCore.h"
#include "museum/scripting/SequenceExecutor.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "museum/world/streaming/ZoneSpritesheetStreamer.h"
#include "services/store/Billing.h"
#include "tools/launch/Commands.h"
#include "tools/museum-debug/StoryChoices.h"
#include "tools/playtest/Probes.h"
#include "ui/VtUserInterface.h"

namespace {

using namespace Engine;
using namespace Vantorel::Museum;
using testing::HasSubstr;
using Vantorel::RenovationGame::RenovationGameApi;

class MuseumToolTest : public GameTest {
 protected:
  // Takes over only the tools part of the parsed arguments, so other settings that a test made
  // before, such as the level, stay in force. If the arguments are refused, value() throws and the
  // test fails before the game starts.
  void Launch(const std::vector<std::string>& arguments) {
    settings.museum = true;
    settings.tools = App::Settings::FromArguments(arguments).value().tools;
    Start();
    player->WaitUntil("the launch to end", [] { return MetagameCore::Current()->Completed; }, 30);
  }
  void OpenPanel() {
    // The panel opens only after a long press. A hold of 1 second is too short, as the first test
    // of the panel checks, and 1.7 seconds are enough.
    player->Hold(player->WaitFor("DebugButton/Strip").ScreenRect().Centre(), 1.7);
    player->WaitFor("DebugPanel");
    player->Wait(0.4);
  }
  // Scrolls the debug panel's list to this row and returns the row.
  RectNode& Row(const std::string& name) {
    // The panel must be open. A row outside the visible part of the list couldn't be tapped, so
    // TapRow() relies on this scrolling and on the short wait after it.
    auto& list = *player->WaitFor("DebugPanel/List").Get<ScrollView>();
    auto& row = *Ref(dynamic_cast<RectNode*>(list.content->Find(name)));
    list.Show(row, 0);
    player->Wait(0.1);
    return row;
  }
  void TapRow(const std::string& name) { player->TapAt(Row(name).ScreenRect().Centre()); }
  void Answer(const std::string& button) {
    player->Press("ConfirmBox/" + button);
    player->Wait(0.6);
  }
  static Json JsonIn(const std::filesystem::path& file) { return ParseJson(ReadText(file).value()); }
};

// The cases are an empty task name, a step that isn't a number, a setting without a value, an
// unknown command, a command without the value that it needs, and the option --tooling.
TEST(DeveloperOptions, WrongValuesAreRefused) {
  const std::vector<std::string> wrong[]{{"--task", ":3"},       {"--task", "4:x"},
                                         {"--set", "AutoStart"}, {"--run", "NoSuchThing"},
                                         {"--run", "SetLocale"}, {"--tooling"}};
  for (const auto& arguments : wrong)
    EXPECT_FALSE(App::Settings::FromArguments(arguments)) << arguments.back();
}

TEST_F(MuseumToolTest, TheDebugPanelSetsSpeedSwitchesAndBalances) {
  // The number after the colon is the step within the task, and -1 stops before the task begins.
  // So "3:-1" completes task 2 but leaves task 3 open.
  Launch({"--task", "3:-1", "--guides", "--set", R"(AdditionalDevUiElements=["PlaytestBar"])"});
  EXPECT_TRUE(TaskManager::TaskComplete(2));
  EXPECT_FALSE(TaskManager::TaskComplete(3));
  player->Wait(0.1);
  const int coinsBefore = BalanceManager::GetBalance("coin");
  const std::string bought = "vantorel.quorvane.c1500";
  // Reports a purchase as the store would, without going through a payment. The game has to add
  // the 1500 coins of this product to the balance.
  Shared<Services::Billing>().TransactionsChanged.Raise(
      {{bought, bought, Services::TransactionState::Purchased, "one", "", "one"}});
  player->Wait(0.1);
  EXPECT_EQ(BalanceManager::GetBalance("coin"), coinsBefore + 1500);

  const int stars = BalanceManager::GetBalance("star");
  player->Press("PlaytestBar/Buttons/Stars");
  EXPECT_EQ(BalanceManager::GetBalance("star"), stars + 10);
  for (const auto& [button, speed] : {std::pair{"Buttons/Fast", 5}, {"Buttons/Normal", 1}}) {
    player->Press(button);
    EXPECT_EQ(GameClock().scale, speed);
  }
  // Holds the button too briefly, then waits another second to make sure that the panel doesn't
  // open late.
  player->Hold(player->WaitFor("DebugButton/Strip").ScreenRect().Centre(), 1);
  player->Wait(1);
  player->TakePicture("playtest-bar");
  EXPECT_FALSE(player->Find("DebugPanel"));
  OpenPanel();
  player->TakePicture("debug-panel");

  // The speed changes in steps, so 0.25 becomes 0.2. The exchange below checks this value and sets
  // the clock back to 1 at once, because the waits in the rest of the test would otherwise run in
  // slow motion.
  Row("Game speed").GetInChildren<Slider>()->SetValue(0.25f);
  EXPECT_EQ(TextOf("Game speed/Speed"), "0.2x");
  EXPECT_EQ(std::exchange(World::Current().clock.scale, 1), 0.2);

  auto& audio = RenovationGameApi::Metagame().AudioSettings;
  TapRow("Skip all character dialogue");
  TapRow("Music");
  // Music is switched off with its row, but sound effects are switched off behind the panel's
  // back. This checks both directions: the row changes the setting, and the row follows the
  // setting.
  audio.SoundEffectsEnabled.SetValue(false);
  EXPECT_TRUE(GlobalVariables::DebugSkipAllDialogue());
  EXPECT_FALSE(audio.MusicEnabled.Value());
  EXPECT_FALSE(Row("Sound Effects").Get<Switch>()->on);

  TextInput& coins = *Row("coin").GetInChildren<TextInput>();
  // A negative number is raised to 0, a valid one is taken over, and text that isn't entirely a
  // number leaves the balance alone: "7x" keeps the 77 from the step before and doesn't become 7.
  for (const auto& [text, balance] : {std::pair{"-5", 0}, {"77", 77}, {"7x", 77}}) {
    coins.SetText(text);
    EXPECT_EQ(BalanceManager::GetBalance("coin"), balance) << text;
  }
  // The first tap makes the balance unlimited, and the second one brings back the 77 coins from
  // the loop above.
  for (const char* shown : {"Unlimited", "77"}) {
    player->Tap("coin/Unlimited");
    EXPECT_EQ(coins.text, shown);
  }

  TapRow("Trigger Spritesheet streaming");
  auto& streamer = *ZoneSpritesheetStreamer::Instance();
  EXPECT_TRUE(streamer.IsEnabled());
  EXPECT_GT(streamer.visibleFOV, streamer.Self().Get<SimpleCameraMovement>()->MinZoomLevel);
  TapRow("Disable Spritesheet streaming");
  EXPECT_FALSE(streamer.IsEnabled());
  // Commits a save first, so that there is progress for the next row to delete.
  ASSERT_TRUE(RenovationGameApi::Metagame().CommitSave());
  TapRow("Delete Saved Game");
  EXPECT_FALSE(Exists(DataFolder() / "progress.json"));
  TapRow("Open Ads Debug Panel");
  player->Press("Sheet/No");
  player->Wait(0.5);

  TapRow("Try the looks of furniture");
  const std::string first = TextOf("TestingBar/Name");
  player->Press("TestingBar/Select");
  const std::string second = TextOf("TestingBar/Name");
  EXPECT_NE(first, second);
  player->Press("TestingBar/Look1");
  player->TakePicture("looks-of-furniture");
  // The look was chosen after moving on to the second piece of furniture, so it is this piece, not
  // the first, whose placement index must be 1.
  EXPECT_TRUE(std::ranges::any_of(RenoDatabase::AllObjectDefinitions(), [&](const auto& object) {
    return object.Name == second && object.CurrentPlacementIndex == 1;
  }));
  player->PressBack();
  player->WaitUntilHidden("TestingBar");
  OpenPanel();
  TapRow("Play core gameplay level");
  player->WaitForStartPanel();
  EXPECT_FALSE(player->Find("DebugButton/Strip"));

  // The admin panel of a level can ask the player for feedback. This works only if the game runs with the
  // museum, which contains the feedback form.
  player->StartLevel();
  HiddenObject::PopUpManager::Instance()->showAdmindebug(App::SimulatedPlayer::Level());
  player->Press("Outside/Feedback");
  player->Wait(1.5);
  player->TakePicture("admin-feedback");
  player->WaitFor("FeedbackPanel");
}

TEST_F(MuseumToolTest, TheDebugPanelJumpsToTasksAndStartsChatter) {
  Launch({"--task", "Lay a new floor:201"});
  player->WaitUntil("the new player's energy", [] { return BalanceManager::GetBalance("energy") > 0; }, 5);
  const auto rooms = Tools::Ui_Elements::MakeTaskDropDownForEachRoom();
  size_t offered = 0;
  // The first option of each list isn't a task, so it isn't counted. Together, the lists must
  // offer as many tasks as the database has.
  for (const auto& room : rooms) offered += room.options.size() - 1;
  EXPECT_EQ(offered, RenoDatabase::AllTaskDefinitionKeys().size());

  OpenPanel();
  // Because option 0 isn't a task, option 2 is the second task of the third room. The same index
  // is selected in the panel below, so both refer to the same task.
  const TaskId far = std::any_cast<TaskDefinition>(rooms.at(2).options.at(2).data).TaskId;
  DropDown& tasks = *Row(rooms[2].room).GetInChildren<DropDown>();
  player->TapAt(tasks.Self().ScreenRect().Centre());
  player->Wait(0.3);
  player->TakePicture("debug-tasks");
  player->TapAt({5, 5});
  tasks.Select(2);
  player->Wait(0.5);
  player->TakePicture("debug-question");
  // Declining must put the list back to option 0 and leave the story alone. Selecting option 2
  // again is then a real change, which asks the question a second time.
  Answer("No");
  EXPECT_EQ(tasks.selected, 0);
  tasks.Select(2);
  Answer("Yes");
  EXPECT_TRUE(TaskRunner::IsRunning(far));
  EXPECT_TRUE(
      std::ranges::any_of(RenoDatabase::AllObjectGroupDefinitions(), &ObjectGroupDefinition::IsUpgradeGroup));
  player->Wait(2);
  player->TakePicture("debug-jumped");

  // Jumps back to an earlier task while the current one is running.
  OpenPanel();
  const TaskDefinition earlier = Tools::Ui_Elements::LatestFourTasksReached().back();
  // Without these two switches, the task would wait for taps on dialogue and other interaction,
  // and the wait below would time out.
  GlobalVariables::DebugSkipAllDialogue() = TaskManager::AutomateAllInteraction() = true;
  TapRow(earlier.Name);
  // Waits for the sequences to end as well, because a task can count as complete while its last
  // sequence is still running.
  player->WaitUntil(
      "the task to end",
      [&] { return TaskManager::TaskComplete(earlier.TaskId) && SequenceExecutor::Current()->Idle(); }, 90);
  // The task that was interrupted by the jump must not count as completed.
  EXPECT_FALSE(TaskManager::TaskComplete(far));
  player->ReactToScreensUntilIdle();
  player->TakePicture("debug-rerun");

  GlobalVariables::DebugSkipAllDialogue() = false;
  OpenPanel();
  std::vector<DropDown*> lists;
  player->WaitFor("DebugPanel").GetAllInChildren(lists);
  // In the first chatter (a short conversation), a character walks. So the chatter lasts for some time.
  const ChatterDefinition chatter = RenoDatabase::AllChatterDefinitions().front();
  // Tries every list in the panel, so the test doesn't depend on which one offers the chatter.
  // Selecting it opens the question that is answered below.
  for (DropDown* list : lists) {
    const auto option = std::ranges::find(list->options, chatter.Name, &DropDown::Option::text);
    if (option != list->options.end()) list->Select(static_cast<int>(option - list->options.begin()));
  }
  player->Press("ConfirmBox/Yes");
  player->WaitUntil(
      "her chatter",
      [&] { return ChatterChecker::Current()->IsCharacterRunningChatter(chatter.CharacterId); }, 1);
  player->WaitUntilHidden("DebugPanel");
}

TEST_F(MuseumToolTest, TheStoryPlaysByItselfToItsEnd) {
  Launch({"--play-all-tasks", "--set", "MetagameSpeed=5"});
  const auto all = static_cast<int>(RenoDatabase::AllTaskDefinitionKeys().size());
  // Even at five times the speed the whole story takes long, hence the limit of 1500 seconds.
  player->WaitUntil("all tasks", [=] { return TaskManager::CompletedTaskCount() == all; }, 1500);
  // The dots in the pattern accept any character, because these parts of the log can differ from
  // run to run.
  EXPECT_THAT(ReadText(DataFolder() / "groups.txt").value(),
              testing::ContainsRegex("^0:0.:.. - Main Lobby: [^\n]* \\(#1\\)\n"));
  EXPECT_THAT(ReadText(DataFolder() / "tasks-1.txt").value(),
              HasSubstr(" - " + RenoDatabase::TaskDefinition(2)->Name));
}

TEST_F(MuseumToolTest, AStoryThatPlaysByItselfSkipsItsLevels) {
  Launch({"--play-all-tasks", "--task", "Find the missing fossils:-1", "--set",
          R"(AdditionalDevUiElements=["PlaytestBar"])"});
  RemoveWarningsContaining("Multiple rooms in finish queue");
  // The launch has turned the task's name into an id, which is read back here. The speed is raised
  // only now, so the launch itself runs at normal speed.
  const TaskId fossils = MetagameSettings::Current().FastForwardToTask;
  MetagameSettings::Current().MetagameSpeed = 5;
  player->WaitUntil("the task with the level", [&] { return TaskManager::TaskComplete(fossils); }, 90);
  EXPECT_THAT(TextOf("PlaytestBar/Task"), testing::ContainsRegex("missing fossils.*Jurassic Exhibit.*Day 4"));
}

TEST_F(MuseumToolTest, CommandsChangeTheRunningGameOrReportAnError) {
  const auto table = folder / "table.csv";
  ASSERT_TRUE(WriteFile(table, "en,de\nA trial,Ein Versuch\n"));
  // The order of the commands matters: the table is imported before its language is selected, and
  // the model is unlocked before the game is saved. Otherwise 9002 would be missing from
  // progress.json.
  Launch({"--task", "Open the museum:-1", "--run", "ImportLocalizationCsv=" + table.string(), "--run",
          "SetLocale=de", "--run", "TestModelUnlock=9002", "--run", "SaveGame=local", "--run", "Logout"});
  RemoveWarningsContaining("Multiple rooms in finish queue");
  player->Wait(0.5);
  EXPECT_EQ(Localized("A trial"), "Ein Versuch");
  EXPECT_TRUE(Progression::CheckRewardPlacementModelUnlocked(9002));
  EXPECT_THAT(ReadText(DataFolder() / "progress.json").value(), HasSubstr("9002"));
  EXPECT_THAT(Tools::FindCommand("PrintQuestRewardModels")->run(""), testing::ContainsRegex("9002 - [A-Z]"));

  // Each bad value must produce its own warning. The id "9002x" must be refused as a whole, not
  // read as 9002.
  const std::pair<const char*, const char*> refused[]{{"TestModelUnlock=9002x", "not the id of a model"},
                                                      {"SaveGame=cloud", "neither local nor remote"},
                                                      {"ImportLocalizationCsv=none", "not a table"}};
  for (const auto& [call, problem] : refused) {
    Tools::RunCommand(call);
    player->Wait(0.1);
    EXPECT_TRUE(RemoveWarningsContaining(problem)) << call;
  }
}

TEST_F(MuseumToolTest, ALevelAndATaskCanBeRequestedTogether) {
  // Launch() doesn't touch this setting, so the level and the task are both requested in the same
  // start.
  settings.level = 14;
  Launch({"--task", "Lay a new floor"});
  player->ReactToScreensUntil("the level", [] { return HiddenObject::HOGGame::Instance(); }, 120);
  EXPECT_EQ(BalanceManager::GetBalance("currentlevel"), 14);
}

TEST_F(MuseumToolTest, CommandsFailAtOnceWithoutAMuseum) {
  // Sets the commands directly instead of calling Launch(), which would switch on the museum. Each
  // of the two commands has to report the problem in its own words.
  settings.tools.commands = {"Logout", "ExportForTooling=" + folder.string()};
  Start();
  player->Wait(0.1);
  EXPECT_TRUE(RemoveWarningsContaining("only works in play mode"));
  EXPECT_TRUE(RemoveWarningsContaining("needs the museum"));
}

TEST_F(MuseumToolTest, ProbesLoadASpriteSheetAndPlaceARectangle) {
  using namespace Tools::Probes;
  Start();
  auto& node = World::Current().Root().AddChild<RectNode>("Probes");
  const SpritesheetRef sheet = Spritesheet::Load("museum/rooms/geology.ss-json");
  node.Add<SpritesheetStreamTest1>().sheets = {sheet};
  auto& placer = node.Add<PositionAndScaleTester>();
  player->Wait(0.1);

  // The test adds only the first streaming probe and the placer, yet the second streaming probe
  // must be on the same node after the short wait.
  node.Get<SpritesheetStreamTest2>()->Load();
  player->WaitUntil("the sheet", [&] { return sheet->IsLoaded(); });
  node.Get<SpritesheetStreamTest2>()->Unload();
  // The sheet is still referenced here and by the first probe, so unloading must work even while
  // references to it remain.
  EXPECT_FALSE(sheet->IsLoaded());

  // The position is a fraction of the screen, and the untouched vertical one stands at a half. On
  // a screen of 1000 by 800, the node would move to (250, 400).
  placer.xPos = 0.25f;
  placer.Apply();
  EXPECT_EQ(node.Position(), Vec2(settings.width / 4.f, settings.height / 2.f));
}

TEST_F(MuseumToolTest, CommandsExportTheMuseumAndItsTasks) {
  const auto out = folder / "export";
  Launch({"--task", "3:-1", "--run", "ExportForTooling=" + out.string(), "--run",
          "FastForwardLoop=" + (out / "tasks.csv").string()});
  player->Wait(2);
  EXPECT_THAT(ReadText(out / "tasks.csv").value(), testing::ContainsRegex("^main-lobby,.*,Voru"));
  const std::pair<const char*, const char*> expected[]{
      {"rooms.json", R"("Id":"main-lobby","Name":"Main Lobby")"},
      {"engine-objects.json", R"("RoomId":"main-lobby","EngineId":"wall-group-0")"},
      {"scopes.json", R"("MethodId":"IncrementPlacement")"},
      {"animations.json", R"("IsTransition":true)"},
      {"characters.json", R"("Sweep")"},
      {"props.json", R"("BindToAnimations":["Sweep"])"}};
  // The records are searched in the text that dump() makes of the parsed file, so the file's own
  // spacing doesn't matter. Neighbouring keys must still follow each other in the expected order.
  for (const auto& [file, record] : expected) EXPECT_THAT(JsonIn(out / file).dump(), HasSubstr(record));
  // Looks at the last method of the first scope, whose first argument takes an array and whose
  // second takes a single value.
  const Json list = JsonIn(out / "variable-scopes.json")["Scopes"][0]["Methods"].back()["Arguments"];
  EXPECT_EQ(list[0]["ForArray"], true);
  EXPECT_EQ(list[1]["ForArray"], false);
}

TEST_F(MuseumToolTest, ToolingModeShowsOnlyTheBuilding) {
  Launch({"--set", "WebToolingMode=true"});
  player->Wait(1.5);
  player->TakePicture("tooling");
  // An empty list of tasks means that there is no story to play in this mode.
  EXPECT_TRUE(RenoDatabase::AllTaskDefinitionKeys().empty());
  EXPECT_FALSE(player->Find("NextLevelButton"));
  EXPECT_GT(Zelbrook::Vtui::VtUserInterface::Instance()->Self().Size().x, 2000);
  EXPECT_FALSE(Progression::CommitSave()) << "the player's progress must not change";
}

}  // namespace

#endif
