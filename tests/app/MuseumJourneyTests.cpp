/*
 * Runs the museum in the complete game with a story of three tasks built in code, and checks the
 * launch, saving, tasks, dialogs, settings, sign-in and downloads. The functions at the top put
 * the story together from records that refer to each other by id. Launch starts the game with this
 * story, and a test goes on from there through the title screen to the museum. Launching again
 * within a test starts another session on the same saved data. Simulated services and settings are
 * changed after Launch, and mostly before the title screen is left, so that the running launch
 * meets them.
 */
#include <httplib.h>

#include "app/GameTest.h"
#include "app/SampleBuilding.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "engine/space/Camera.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "museum/assets/packs/AssetBundleTool.h"
#include "museum/assets/packs/CdnLayout.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "museum/assets/sound/AudioCrossfader.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/data/account/SocialLoginService.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/save/Ticks.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/text/Localization.h"
#include "museum/launch/DailyRewardsManager.h"
#include "museum/launch/MetagameCore.h"
#include "museum/scripting/SequenceExecutor.h"
#include "museum/scripting/intents/LaunchIntents.h"
#include "museum/scripting/intents/TaskIntents.h"
#include "museum/world/SampleMuseum.h"
#include "services/local/LocalSettings.h"
#include "services/local/SimulatedSignIn.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using RenovationGame::RenovationGameApi;
using Zelbrook::Utils::CoroutineDirector;

// Ids of the script method that changes an object to its next design, and of its argument.
constexpr int kShowNextDesign = 1, kObjectArgument = 1;

constexpr int kLobbyTasks = 1;  // the id of a task group

// Adds a script that changes an object to its next design.
void AddRenovationScript(RenoJsonContainer& story, SequenceId id, ObjectId object) {
  const int callId = 10 + id.number;  // higher than the ids of the scripts, which are 1 to 3
  SequenceDefinition script{id};
  // The script has one item, which finds its action call by callId, so the id here and in the call
  // below must match. Script 2, for example, uses call 12.
  script.ChildSequenceItemIds = {{SequenceItemId::kActionCall, callId}};
  story.SequenceData.Sequences.push_back(script);
  // Arguments are stored as text, hence the conversion of the object's id.
  story.SequenceData.ActionCalls.push_back({.SequenceItemId = callId,
                                            .ActionId = kShowNextDesign,
                                            .Arguments = {{kObjectArgument, fmt::to_string(object)}}});
}

// Adds a task that changes an object to its next design. Task 1 starts by itself, and the others cost a star.
void AddRenovationTask(RenoJsonContainer& story, int number, ObjectId object, std::vector<TaskId> nextTasks) {
  // The task and its script share one number, so each task of a story needs a number of its own.
  const SequenceId script(number);
  AddRenovationScript(story, script, object);
  const bool startsByItself = number == 1;
  story.Tasks.push_back({.TaskId = TaskId(number),
                         .Name = "Tidy up the lobby",
                         .SequenceId = script,
                         .Cost = startsByItself ? 0 : 1,
                         .CostCurrency = "star",
                         .ChildTaskIds = std::move(nextTasks),
                         .Type = startsByItself ? TaskRunType::Auto : TaskRunType::User,
                         .TaskGroupId = kLobbyTasks});
}

// Adds a day of the story, on which the player does the tasks of one group.
void AddStoryDay(RenoJsonContainer& story, int day, int taskGroup) {
  story.RewardTaskGroups.push_back({.RewardTaskGroupId = day, .TaskGroups = {{taskGroup}}});
}

// Adds rewards for players who come back after two days or a week.
void AddRewardsForComingBack(RenoJsonContainer& story) {
  constexpr int kSmallReward = 1, kLargeReward = 2;
  story.RewardGroups = {{.RewardGroupId = kSmallReward, .Rewards = {{"coin", 20}}},
                        {.RewardGroupId = kLargeReward, .Rewards = {{"coin", 70}}}};
  // Each entry points to a reward group by its id. Three days of absence reach day 2 but not day 7
  // and so pay 20 coins, which AnAbsenceIsRewardedOnce relies on.
  story.ReturnRewards = {{.RewardId = 1, .Day = 7, .RewardGroupId = kLargeReward},
                         {.RewardId = 2, .Day = 2, .RewardGroupId = kSmallReward}};
}

// Describes the script methods of the story.
std::vector<ActionMetadata> DescribeScriptMethods() {
  const ActionMetadata showNextDesign{.ActionId = kShowNextDesign,
                                      .EngineScope = "Object",
                                      .EngineId = "IncrementPlacement",
                                      .Arguments = {{kObjectArgument, "object"}}};
  // It is only described here; no script of this story calls it.
  const ActionMetadata methodThatEachStoryNeeds{
      .ActionId = 2, .EngineScope = "ObjectGroup", .EngineId = "ShowPlacementChoices"};
  return {showNextDesign, methodThatEachStoryNeeds};
}

// A story of three tasks that follow each other. Each one renovates an object in the lobby.
RenoJsonContainer MakeStoryOfThreeTasks() {
  RenoJsonContainer story = Sample::MakeMuseumContent();
  story.ActionsMetadata = DescribeScriptMethods();
  // These lists form the chain: finishing task 1 makes task 2 available, and task 2 leads to task
  // 3. The empty list ends the story.
  const std::vector<TaskId> secondTask{2}, thirdTask{3}, noFurtherTask;
  AddRenovationTask(story, 1, Sample::kWallpaper, secondTask);
  AddRenovationTask(story, 2, Sample::kFirstExhibit, thirdTask);
  AddRenovationTask(story, 3, Sample::kSecondExhibit, noFurtherTask);
  // The group lists its tasks, and each task names the group, so both sides have to change
  // together when a task is added.
  story.TaskGroups = {{.TaskGroupId = kLobbyTasks,
                       .Name = "Lobby",
                       .RoomId = Sample::kLobby,
                       .IsMainStoryline = true,
                       .TaskIds = {1, 2, 3}}};
  constexpr int kFirstDay = 1;
  AddStoryDay(story, kFirstDay, kLobbyTasks);
  AddRewardsForComingBack(story);
  return story;
}

// Fixture whose helpers stop at known points: Launch before the title screen is passed, LeaveMenu
// right after Continue, and EnterMuseum when task 1 is done and its script is over.
class MuseumJourney : public GameTest {
 protected:
  void Launch() {
    // These settings and the content folder have to be ready before Start, while the sample
    // content is put in place after it.
    settings.museum = true;
    settings.content = folder / "content";
    std::filesystem::create_directories(settings.content);
    Start();
    ReplaceMuseumWithSample(MakeStoryOfThreeTasks(), settings.content);
    // Lets NextLevel lead straight to the start panel. A test that wants the dialog must turn it
    // on after Launch, since this line would switch it off again.
    MetagameSettings::Current().EnablePreLevelUiDialog = false;
  }

  void LeaveMenu() {
    player->WaitFor("MainMenu");
    player->Wait(0.5);
    player->TakePicture("menu");
    player->Press("Continue");
  }

  void EnterMuseum() {
    Launch();
    LeaveMenu();
    player->Wait(0.8);
    player->TakePicture("way-in");
    // Waits for the launch before looking at tasks. In a later session task 1 is already complete
    // in the save, and WaitForTask then only waits until no script runs.
    player->WaitUntil("the launch to end", [] { return MetagameCore::Current()->Completed; });
    WaitForTask(1);
  }

  void WaitForTask(TaskId id) {
    // A completed task alone is not enough, because the executor can still be busy with a script,
    // and the museum's buttons wait for its end.
    player->WaitUntil("the task",
                      [&] { return TaskManager::TaskComplete(id) && SequenceExecutor::Current()->Idle(); });
    player->WaitUntilHidden("LoadingProcess");
    player->Wait(0.5);
  }

  void WaitAndTakePicture(const std::string& picture) {
    player->Wait(0.5);
    player->TakePicture(picture);
  }

  static Zelbrook::Vtui::VtUserInterface& Ui() { return *Zelbrook::Vtui::VtUserInterface::Instance(); }
  static int DesignIndexOf(ObjectId object) {
    return RenoDatabase::ObjectDefinition(object)->CurrentPlacementIndex;
  }
  // The level counts as a currency too: "currentlevel" gives the number of the player's level.
  static int Balance(const char* currency) { return BalanceManager::GetBalance(currency); }
};

TEST_F(MuseumJourney, ALevelsStarsPayForATaskAndEverythingIsSaved) {
  EnterMuseum();
  player->TakePicture("museum");
  AudioCrossfader& music = *SequenceExecutor::Current()->MusicFader;
  // Starts music directly, so that there is something to fall silent in the level and to continue
  // afterwards.
  music.PlayInstant(LoadSound("audio/museum/music/lobby"));
  player->Press("NextLevel");
  player->WaitForStartPanel();
  player->TakePicture("start-panel");
  // The museum is switched off while the start panel is shown, so the sound below has to play
  // without it.
  EXPECT_FALSE(MetagameCore::Current()->MainMetagameContainer->IsActive());
  SoundEffectBank::Instance()->PlayClip(LoadSound("sounds/popup-open"), 1, 1, [](const AudioSource& source) {
    EXPECT_TRUE(source.IsPlaying()) << "the sounds of the museum's screens can be heard in a level";
  });
  player->StartLevel();
  EXPECT_FALSE(music.ActiveChannel().IsPlaying());
  player->FindAllObjects();
  player->LeaveResultPanel();
  player->WaitFor("NextLevel");
  player->Wait(4);
  player->TakePicture("back");
  EXPECT_TRUE(music.ActiveChannel().IsPlaying()) << "the paused music continues";
  // Task 2 costs one star, so the rest of the test makes no sense without one.
  const int stars = Balance("star");
  ASSERT_GT(stars, 0);

  player->Press("TaskListButton/Tasks");
  player->Press("Task/Do");
  EXPECT_EQ(RenovationGameApi::Metagame().CurrentChapter.Name, "Main Lobby") << "for the chapter's prize";
  player->TapAt(player->WaitFor("Task/Do").ScreenPosition());  // an impatient second tap costs nothing
  player->Press("RoomFinishedOverlay/Frame/Close");
  WaitForTask(2);

  // Starts a second session, whose balances, designs and tasks come from the save. One star less,
  // and not two, shows that the second tap was not charged.
  EnterMuseum();
  player->TakePicture("kept");
  EXPECT_EQ(Balance("star"), stars - 1);
  EXPECT_EQ(Balance("currentlevel"), 1);
  EXPECT_EQ(DesignIndexOf(Sample::kWallpaper), 1);
  EXPECT_EQ(DesignIndexOf(Sample::kFirstExhibit), 1);
  // Tasks 1 and 2 are done, so only the last one of the chain is left.
  EXPECT_EQ(TaskManager::GetAvailableTaskIds(), std::vector<TaskId>{3});
  EXPECT_EQ(MetagameState::Current().GameChapters.at(0).EndOfDayTasksCounts, (std::vector{3, 0}));

  player->PressBack();
  player->Press("ConfirmBox/Yes");
  // The limit of 300 frames turns a game that does not quit into a failed check instead of an
  // endless loop.
  for (int i = 0; i < 300 && !World::Current().IsGameQuitting(); ++i) player->Frame();
  EXPECT_TRUE(World::Current().IsGameQuitting());
}

TEST_F(MuseumJourney, TheBackKeyOnTheTitleScreenAsksBeforeItQuits) {
  Launch();
  player->WaitFor("MainMenu");
  player->PressBack();
  player->Press("ConfirmBox/Yes");
  player->WaitUntil("the end", [] { return World::Current().IsGameQuitting(); });
}

TEST_F(MuseumJourney, WithoutStarsTheTaskListOffersALevel) {
  EnterMuseum();
  player->Press("TaskListButton/Tasks");
  for (const std::string tab : {"ChallengesTab", "QuestsTab", "ToDoTab"}) {
    player->Press(tab);
    WaitAndTakePicture(tab);
  }
  player->Press("Task/Do");
  WaitAndTakePicture("not-enough");
  // Tests the opacity and not the presence, since the task list still exists behind the dialog.
  // Its Task/Do button works again once the dialog is closed.
  EXPECT_EQ(Ui().TryGetInstance("iPad")->Self().TotalOpacity(), 0) << "only one window is visible at a time";
  player->Press("NotEnoughStars/Close");
  player->Press("Task/Do");
  EXPECT_FALSE(TaskManager::TaskComplete(2));
  player->Press("PlayLevel");
  player->WaitForStartPanel();
  player->StartLevel();
  player->FindAllObjects();
  player->LeaveResultPanel();
  // The way back from this level must lead to the task list by itself, as nothing here presses
  // TaskListButton.
  player->WaitFor("Task/Do");
}

TEST_F(MuseumJourney, DialogsPayRewardsAndRenameThePlayer) {
  EnterMuseum();
  const int coins = Balance("coin");
  // The balance is checked without a frame in between, so the rewards have to be paid when the
  // dialog opens, not when it closes.
  Ui().TriggerOpen("MilestoneRewards",
                   std::make_shared<RewardsIntent>(std::vector<RewardDefinition>{{"coin", 50}, {"star", 2}}));
  EXPECT_EQ(Balance("coin"), coins + 50);
  WaitAndTakePicture("rewards");
  player->WaitUntilHidden("RewardsPopup");

  // Confirming the dialog without typing must keep the name that the player already has.
  const std::string shown = BalanceManager::PlayerName();
  Ui().TriggerOpen("NameEntry");
  player->Press("NameEntry/OK");
  player->WaitUntilHidden("NameEntry");
  EXPECT_EQ(BalanceManager::PlayerName(), shown);
  EXPECT_FALSE(World::Current().Get<Input>().Focus()) << "the closed dialog would still get the keys";
  Ui().TriggerOpen("NameEntry");
  player->Wait(0.5);
  // A lone space is no valid name. The dialog stays open after OK, and the typing below continues
  // in the same field.
  player->Type(" ");
  player->Press("NameEntry/OK");
  // Together with the text below, the field ends in the tag and "Ada". The expected ending "bAda"
  // shows that only the angle brackets are dropped, while the letter between them stays.
  player->Type("<b>A");
  player->TapAt({1, 1});  // a tap beside the field must not end typing
  player->Type("da");
  WaitAndTakePicture("name");
  // Enter must confirm the name just as the OK button does.
  World::Current().Get<Input>().PressKey(Key::Enter);
  World::Current().Get<Input>().ReleaseKey(Key::Enter);
  player->WaitUntilHidden("NameEntry");
  EXPECT_THAT(BalanceManager::PlayerName(), testing::EndsWith("bAda")) << "markup is removed from names";

  for (const char* screen : {"CatName", "GameComplete", "WaitUi"}) {
    Ui().TriggerOpen(screen);
    WaitAndTakePicture(screen);
    Ui().Close(screen);
  }
}

TEST_F(MuseumJourney, TheSettingsSwitchTheSoundAndSendOnlyCompleteFeedback) {
  EnterMuseum();
  PressAll({"MuseumSettings", "Settings/Exit"});
  player->WaitFor("ConfirmBox/No");
  // The back key may close only the question, because the switches pressed next belong to the
  // settings behind it.
  player->PressBack();
  player->WaitUntilHidden("ConfirmBox");
  player->Press("Music/Switch");
  EXPECT_FALSE(RenovationGameApi::Metagame().AudioSettings.MusicEnabled.Value());
  player->Press("Sound/Switch");
  EXPECT_EQ(HiddenObject::AudioManager::Instance()->sfxVolume, 0)
      << "the switch must also silence the stores";
  for (const std::string tab : {"SettingsTab", "OffersTab", "SupportTab"}) {
    player->Press(tab);
    WaitAndTakePicture(tab);
  }

  // The name given here must arrive as displayName in both requests below.
  SocialLoginService::SetLoginState({"fb.1", "Robin", ""});
  httplib::Server server;
  // Atomic because the server's thread counts the requests while the test's thread reads the
  // number.
  std::atomic<int> posts = 0;
  server.Post("/addMessage", [&](const httplib::Request& request, httplib::Response& response) {
    EXPECT_EQ(request.get_param_value("feedbackMessage"), "Hello");
    EXPECT_EQ(request.get_param_value("replyEmail"), "a@b.c");
    EXPECT_EQ(request.get_param_value("displayName"), "Robin");
    // The first request fails, which gives the message about trying again. The second one keeps
    // the server's normal status and succeeds.
    if (++posts == 1) response.status = 500;
  });
  // The system picks a free port, and the address needs its number before the server starts to
  // listen.
  MetagameSettings::Current().FeedbackAddress =
      fmt::format("http://127.0.0.1:{}", server.bind_to_any_port("127.0.0.1"));
  // At the end of the test the thread's destructor requests a stop and then joins. The callback
  // turns that request into server.stop(), without which listen_after_bind would not return and
  // the join would wait forever. The thread is declared after the server and the counter, so it
  // ends before they are destroyed.
  const std::jthread serving([&](const std::stop_token& end) {
    const std::stop_callback stop(end, [&] { server.stop(); });
    server.listen_after_bind();
  });

  player->Press("Help");
  const struct {
    const char *field, *typed, *answer;
  } steps[] = {{"Message", "Hell", "Please enter a feedback message!"},
               {"Message", "o", "Please enter a valid email address!"},
               {"Email", "a@b.", "Please enter a valid email address!"},
               {"Email", "c", "Oops! Your feedback message failed to send, please try again"},
               {"Email", "", "Thanks for your feedback!"}};
  for (const auto& [field, typed, answer] : steps) {
    player->Press(std::string("FeedbackForm/") + field);
    player->Type(typed);
    WaitAndTakePicture("feedback");
    player->Press("Send");
    player->WaitFor("MessageBox");
    EXPECT_EQ(TextOf("MessageBox/Message"), Localized(answer));
    player->Press("MessageBox/OK");
    player->WaitUntilHidden("MessageBox");
  }
  // The first three steps are turned down by the form itself, so only the last two reach the
  // server.
  EXPECT_EQ(posts, 2);
}

TEST_F(MuseumJourney, ASignInWithoutAnAnswerReturnsToTheMenu) {
  // Its login gives an answer that stays unfinished, like a network that does not respond.
  struct SilentNetwork : Services::SimulatedSocialNetwork {
    Services::FutureAnswer<bool> LogIn(const std::vector<std::string>&) override {
      return Services::MakeUnfinishedAnswer<bool>();
    }
  };
  Launch();
  player->WaitFor("MainMenu");
  CreateSharedObject<Services::SocialNetwork, SilentNetwork>();
  player->Press("Buttons/SignIn");
  // Continue is hidden while the sign-in is pending. It has to come back within 30 seconds
  // although no answer arrives.
  EXPECT_FALSE(player->Find("Buttons/Continue"));
  player->WaitFor("Buttons/Continue", 30);
}

TEST_F(MuseumJourney, ALoginIsReportedOnce) {
  EnterMuseum();
  player->Press("MuseumSettings");
  player->Press("Settings/Login");
  player->Press("StandInBox/Sheet/Yes");
  player->WaitUntil("the login", [&] { return TextOf("Settings/Login/Label") == "Connected"; });
  // Leaves time for a second report that comes late, which would then be in the log.
  player->Wait(25);
  std::string log = ReadText(DataFolder() / "services/attribution.log").value();
  // The success mark is searched for from the first report on. The search for a second report
  // starts one character later, as it would otherwise find the first one again.
  const size_t report = log.find("sng_login");
  ASSERT_NE(report, log.npos);
  EXPECT_NE(log.find("sng_attr_success=true", report), log.npos) << log;
  EXPECT_EQ(log.find("sng_login", report + 1), log.npos) << log;
  EXPECT_TRUE(RemoveWarningsContaining("no e-mail address"));
}

TEST_F(MuseumJourney, MuseumButtonsWaitForTheEndOfTheScript) {
  EnterMuseum();
  int returnsToMuseum = 0;
  const auto listening =
      MetagameState::Current().MetagameTransitionFinished.Subscribe([&] { ++returnsToMuseum; });
  // The lock keeps the executor from being free, as a running script would. The return is
  // requested while the lock is held, so it must be neither announced nor shown until the lock is
  // released.
  SequenceExecutor::Current()->IncrementFocusLocks();
  RenovationGameApi::Gameplay().RequestGameplayLevel(0);
  player->WaitForStartPanel();
  RenovationGameApi::Metagame().ReturnToMetagame();
  player->Wait(0.5);
  EXPECT_EQ(returnsToMuseum, 0);
  EXPECT_FALSE(player->Find("NextLevel"));
  SequenceExecutor::Current()->ReleaseFocusLock();
  player->WaitFor("NextLevel");
  // Leaves a moment for a second announcement, which the count of exactly one would reveal.
  player->Wait(0.1);
  EXPECT_EQ(returnsToMuseum, 1);
}

TEST_F(MuseumJourney, TheMuseumStaysActiveIfALevelIsLeftAtOnce) {
  Launch();
  // With this mode the museum stays active behind the start panel for 20 seconds instead of being
  // switched off at once. It is set before the menu is left, so the first level already uses it.
  MetagameSettings::Current().MetagameHandoff = MetagameHandoffMode::TimeDelay;
  MetagameSettings::Current().HandoffDelay = 20;
  LeaveMenu();
  WaitForTask(1);
  player->Press("NextLevel");
  player->WaitForStartPanel();
  EXPECT_TRUE(MetagameCore::Current()->MainMetagameContainer->IsActive());
  RenovationGameApi::Metagame().ReturnToMetagame();
  // 25 seconds outlast the delay of 20, so a handoff that was still pending would have switched
  // the museum off by now.
  player->Wait(25);
  EXPECT_TRUE(MetagameCore::Current()->MainMetagameContainer->IsActive());
  player->Press("TaskListButton/Tasks");
  player->WaitFor("Task/Do");
}

TEST_F(MuseumJourney, ATaskContinuesWithoutTheScreenThatStartedIt) {
  EnterMuseum();
  // Exactly the price of task 2, so no level has to be won first.
  BalanceManager::TryGetCurrency("star")->SetCurrentBalance(1);
  player->Press("TaskListButton/Tasks");
  player->Press("Task/Do");
  // Destroys the task list while the task that was started from it is still running. The task and
  // the museum's buttons must not depend on that screen.
  Ui().TryGetInstance("iPad")->Self().Destroy();
  player->Press("RoomFinishedOverlay/Frame/Close");
  WaitForTask(2);
  player->WaitFor("NextLevel");
}

TEST_F(MuseumJourney, TwoFingersZoomIn) {
  EnterMuseum();
  auto& input = World::Current().Get<Input>();
  const Camera& camera = *Camera::Main();
  const float before = camera.size;
  // The fingers start 200 apart and end 400 apart. The frame before the move lets the game see the
  // first distance, without which there would be nothing to compare the second one with.
  input.Press({500, 400}, 1);
  input.Press({700, 400}, 2);
  player->Frame();
  input.Move({900, 400}, 2);
  player->Wait(1);
  // A smaller camera size shows less of the museum, which means a closer view. The margin of 1
  // rules out tiny changes.
  EXPECT_LT(camera.size, before - 1);
}

TEST_F(MuseumJourney, StartsWithTheRequestedLevel) {
  // Has to be set before Launch. The test does not press Continue, because the level must start
  // without a stop at the menu.
  settings.level = 7;
  Launch();
  player->WaitUntil("the level", [] { return HiddenObject::HOGGame::Instance(); });
  player->WaitForStartPanel();
  EXPECT_EQ(Balance("currentlevel"), 7);
}

TEST_F(MuseumJourney, DamagedGameFilesShowAnErrorAndKeepTheSave) {
  // Does not use Launch, which would put the sample content in place of the damaged files.
  settings.museum = true;
  settings.content = folder / "damaged";
  for (const std::string part : {"museum/settings", "museum/story", "museum/currencies",
                                 "templates/museum/container", "levels/levels"}) {
    SCOPED_TRACE(part);
    Quit();
    // Removes the damaged file of the previous pass, so that each pass tests one file alone.
    std::filesystem::remove_all(settings.content);
    ASSERT_TRUE(WriteFile(settings.content / (part + ".json"), "{ \"star\": {"));
    // The text is no valid save on purpose: the test only compares it, and any rewriting by the
    // game would show.
    ASSERT_TRUE(WriteFile(settings.data / "museum/progress.json", "the player's"));
    Start();
    MetagameSettings::Current().RegisterSpritesheets.clear();
    player->WaitFor("LaunchFailed", 60);
    player->Wait(0.5);
    player->TakePicture("failed");
    // Takes the expected errors out of the list while checking that there were some, so the next
    // pass starts with an empty list.
    EXPECT_FALSE(std::exchange(reports, {}).empty());
    // Quits before the comparison, so that a save written on the way out would be noticed too.
    Quit();
    EXPECT_EQ(ReadText(settings.data / "museum/progress.json"), "the player's");
  }
  std::filesystem::remove_all(settings.content);
}

TEST_F(MuseumJourney, TheLaunchSurvivesALostConnectionAndASilentStore) {
  Launch();
  Services::LocalSettings::Current().online = false;
  // The store stays silent for the whole test, so the launch has to stop waiting for it. Only the
  // connection comes back, just before the player agrees to try again.
  Services::LocalSettings::Current().packDeliveryAnswers = false;
  // Gives the launch one pack to ask for.
  AssetSettings::Current().AssetBundlesGroups = {{"spritesheets", {{"sample", 1000, 1}}}};
  player->WaitFor("ConfirmBox");
  Services::LocalSettings::Current().online = true;
  player->Press("ConfirmBox/Yes");
  player->Wait(6);
  player->TakePicture("loading");
  player->WaitFor("MainMenu", 60);
  LeaveMenu();
  WaitForTask(1);
  reports.clear();  // ignore the errors of all requests that failed without a network
}

TEST_F(MuseumJourney, TheCloudSetsTheSpeedOfTasksWithinLimits) {
  // A speed of 2.5 is taken as it is. The values 0.001 and inf both end up as 1, so neither a
  // nearly stopped nor an endless speed gets through.
  for (const auto& [speed, expected] : {std::pair{"2.5", 2.5f}, {"0.001", 1.f}, {"inf", 1.f}}) {
    Launch();
    // Set after Launch but before the menu appears, since the launch reads it on the way there.
    // That is why each value needs a launch of its own.
    Services::LocalSettings::Current().remoteConfig["GameSpeed"] = speed;
    player->WaitFor("MainMenu");
    EXPECT_EQ(SequenceExecutor::Current()->TaskRunSpeed, expected);
  }
}

TEST_F(MuseumJourney, ALostSaveIsReportedBeforeTheNewGameBegins) {
  // A lone brace is cut-off JSON, and it has to be in place before Launch so that the game finds
  // it as its save.
  ASSERT_TRUE(WriteFile(settings.data / "museum/progress.json", "{"));
  Launch();
  LeaveMenu();
  player->WaitFor("MessageBox");
  player->Wait(3);
  player->TakePicture("lost-save");
  player->Press("MessageBox/OK");
  WaitForTask(1);
  EXPECT_TRUE(RemoveWarningsContaining("is damaged"));
}

TEST_F(MuseumJourney, EachStageOfTheLaunchIsReported) {
  EnterMuseum();
  const std::string log = ReadText(DataFolder() / "services/analytics.log").value();
  // The space after the number is part of the search, so that checkpoint 1 is not found in a
  // longer number such as 10.
  for (int checkpoint = 0; checkpoint <= 9; ++checkpoint)
    EXPECT_THAT(log, testing::HasSubstr(fmt::format("checkpoint={} ", checkpoint)));
}

TEST_F(MuseumJourney, TheLaunchSkipsALoaderThatNeverEnds) {
  // Load returns without reporting an end, so whoever waits for this loader would wait forever.
  struct Stuck : DataLoading::LoadableBehaviour {
    void Load() override {}
  };
  Launch();
  // The list of loaders holds names, so the object in the world needs the same name as the entry
  // added below.
  World::Current().Root().AddChild("Stuck").Add<Stuck>();
  MetagameSettings::Current().PreMetagameLoaders.push_back("Stuck");
  player->WaitFor("MainMenu", 100);
  EXPECT_TRUE(RemoveWarningsContaining("no longer waits for the first loaders"));
  LeaveMenu();
  WaitForTask(1);
}

TEST_F(MuseumJourney, TheNextLevelCanBeOfferedInADialog) {
  EnterMuseum();
  // Comes after EnterMuseum, because Launch turns the dialog off.
  MetagameSettings::Current().EnablePreLevelUiDialog = true;
  player->Press("NextLevel");
  player->WaitFor("LevelStartPopup");
  EXPECT_EQ(TextOf("LevelStartPopup/Ribbon/Title"), Localized("Level") + " 1");
  player->Press("LevelStartPopup/PlayLevel");
  player->WaitForStartPanel();
}

TEST_F(MuseumJourney, TheMenuTakesConsentAndSignsIn) {
  Launch();
  // Set right after Launch, so that the need for consent is known before the menu asks for it.
  Services::LocalSettings::Current().adsNeedConsent = true;
  player->WaitFor("GdprDialog");
  player->Wait(0.5);
  player->TakePicture("consent");
  player->Press("Accept");
  player->WaitUntilHidden("GdprDialog");
  EXPECT_EQ(Preferences::GetInt("termsOptInKey"), 1);

  player->Press("SignIn");
  player->Press("StandInBox/Sheet/Yes");
  player->WaitFor("Toast");
  // Once the player is signed in, the menu offers only Continue, and the sign-in button must be
  // gone.
  player->WaitFor("Continue");
  EXPECT_FALSE(player->Find("SignIn"));
  EXPECT_TRUE(RemoveWarningsContaining("no e-mail address"));
}

TEST_F(MuseumJourney, ConsentIsAskedForUntilThereIsAnAnswer) {
  // Starts a new session each time and tells whether the dialog appears in it. The answer is kept
  // between sessions, so the order of the calls below matters: ignored once, declined the second
  // time, and not asked again the third time.
  const auto isAsked = [&] {
    Launch();
    Services::LocalSettings::Current().adsNeedConsent = true;
    player->WaitFor("MainMenu");
    // Gives the dialog time to open, as the result would otherwise be false too early.
    player->Wait(1);
    return player->Find("GdprDialog") != nullptr;
  };
  EXPECT_TRUE(isAsked());
  ASSERT_TRUE(isAsked());
  player->Press("Decline");
  EXPECT_FALSE(isAsked());
  // The default of -1 tells a stored refusal, which is 0, from a missing answer.
  EXPECT_EQ(Preferences::GetInt("termsOptInKey", -1), 0);
}

TEST_F(MuseumJourney, AFailedDownloadCanBeTriedAgain) {
  Launch();
  // Both settings get the same groups, so that the screen and the download agree on the pack.
  MetagameSettings::Current().AssetBundlesGroups =
      AssetSettings::Current().AssetBundlesGroups = {{"spritesheets", {{"sample", 2'500'000, 1}}}};
  LeaveMenu();
  WaitForTask(1);
  const size_t sheets = BundledAssets::Spritesheets().size();
  const auto packs = std::make_shared<AssetPackIntent>(std::vector<std::string>{"sample"});
  Zelbrook::Vtui::VtUserInterface::Instance()->TriggerOpen("AssetPackLoader", packs);
  // The size is given in bytes and shown in units of 1024 times 1024: 2,500,000 / 1,048,576 is
  // about 2.38.
  EXPECT_EQ(TextOf("Panel/Size"), "0.00/2.38 MB");
  player->Wait(0.5);
  player->TakePicture("packs");

  // The first attempt fails for lack of a connection. The next one is online but uses an address
  // where no server is expected to answer, and the last one uses the address that was saved
  // before.
  Services::LocalSettings::Current().online = false;
  player->Press("Panel/Start");
  player->WaitFor("DownloadFailDialog");
  player->TakePicture("packs-failed");
  EXPECT_TRUE(RemoveWarningsContaining("Failed to load asset packs: sample"));
  Services::LocalSettings::Current().online = true;

  AssetBundleTool::SwitchToCDN();
  const std::string cdn = std::exchange(Shared<CdnLayout>().CDN_URL, "http://127.0.0.1:1/");
  player->Press("Retry");
  player->WaitFor("DownloadFailDialog");
  // The warning of the first failure was removed above, so the number covers the second attempt
  // alone.
  EXPECT_EQ(reports.size(), 2) << "a CDN that is out of reach is tried once";
  RemoveWarningsContaining("sample");

  Shared<CdnLayout>().CDN_URL = cdn;
  player->Press("Retry");
  // The test and the screen share the intent, and its Yield stops waiting when the screen is done.
  player->WaitUntil("the screen to close", [&] { return !packs->Yield->Waiting(); });
  EXPECT_GT(BundledAssets::Spritesheets().size(), sheets);
}

TEST_F(MuseumJourney, AMissedAssetPackIsRegisteredWhenNeeded) {
  EnterMuseum();
  AssetSettings::Current().AssetBundlesGroups = {{"spritesheets", {{"sample", 1, 1}}}};
  AssetBundleTool::SwitchToCDN();
  bool installed = false;
  // The pack is downloaded without the loader screen, so it is installed while its sheet is not
  // registered yet. The callback can also report other states, and only Completed counts.
  AssetBundleTool::DownloadAssetPackAsync(
      {"sample"}, [&](const AssetBundleInfo& info) { installed = info.status == PackStatus::Completed; });
  player->WaitUntil("the pack", [&] { return installed; });

  const size_t sheets = BundledAssets::Spritesheets().size();
  // The first pass registers the missing sheet. The second one must find it there and not add it
  // again, so the number is one higher in both passes.
  for (int need = 0; need < 2; ++need) {
    const auto packs = std::make_shared<AssetPackIntent>(std::vector<std::string>{"sample"});
    Ui().TriggerOpen("AssetPackLoaderAutoUpdate", packs);
    player->WaitUntil("the screen to close", [&] { return !packs->Yield->Waiting(); });
    EXPECT_EQ(BundledAssets::Spritesheets().size(), sheets + 1);
  }
}

TEST_F(MuseumJourney, AnAbsenceIsRewardedOnce) {
  EnterMuseum();
  DailyRewardsManager& daily = *DailyRewardsManager::Instance();
  SaveFile save;
  // A save from three days ago with a streak of 4. Raising it hands it to the listeners without a
  // restart, and the gap must set the streak back to 0.
  save.LocalTimestamp = LocalNowInTicks() - 3 * Ticks::kPerDay;
  save.DailyRewardData = {4, 4};
  SaveSections::Current().DailyRewards.Raise(save);
  EXPECT_EQ(daily.Data.RewardsStreak, 0);

  daily.CheckReward("the other day", 4);
  EXPECT_TRUE(RemoveWarningsContaining("is no date"));

  // The reward for three days of absence is given once, even if the museum is opened again.
  const int coins = Balance("coin");
  BalanceManager::TryGetCurrency("currentlevel")->SetCurrentBalance(2);
  for (int i = 0; i < 2; ++i) {
    // Switching the object off and on again stands for reopening the museum.
    daily.Self().SetActive(false);
    daily.Self().SetActive(true);
    player->Wait(0.2);
  }
  // Three days earn the small reward of 20 coins, and the second pass adds nothing to it.
  EXPECT_EQ(Balance("coin"), coins + 20);

  // The day changes while the game is running.
  Shared<Calendar>().offset += std::chrono::hours(24);
  // The commit follows the change of day, and the streak, which was 0 after the absence, must be 2
  // once it is done.
  ASSERT_TRUE(Progression::CommitSave());
  EXPECT_EQ(daily.Data.RewardsStreak, 2);
}

}  // namespace
}  // namespace Vantorel::Museum
