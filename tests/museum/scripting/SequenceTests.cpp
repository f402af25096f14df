/*
 * Tests how scripts behave over time and beside each other: pausing, skipping, camera cuts,
 * timeouts, background chatter, sitting down and choosing furniture. A typical test starts a
 * script, lets the world run for a chosen time, and inspects characters, camera, screens or
 * variables. The lengths of the waits matter, as they put each check before or after an expected
 * event. Tests answer the game through the arguments that the empty screens have stored, or leave
 * that to PlayToEnd. PlayToEnd advances the whole world, so it also moves other running scripts
 * forward.
 */
#include "engine/base/Assets.h"
#include "engine/files/Content.h"
#include "engine/input/Input.h"
#include "museum/scripting/ScriptTest.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/scripting/intents/LaunchIntents.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/pose/Footwork.h"

namespace Vantorel::Museum {
namespace {

using Sequences = ScriptTest;

// Scripts use such a line as a mark. Whether the variable is set tells whether the script has got
// this far.
std::string SetVariableLine(const char* name) {
  return fmt::format("Core.SetGlobalVariable variable={} value=1", name);
}

TEST_F(Sequences, AForegroundScriptCanBePausedAndSkipped) {
  const auto running = StartScript({"say One", SetVariableLine("first"), "say Two", "say Three",
                                    "Ui.Open element=Note intent=intent:/AwaitClose"});
  Wait(1);
  EXPECT_FALSE(Ui().IsVisible("MuseumButtons"));
  EXPECT_TRUE(Metagame().PauseCurrentMetagameTask());
  // The player's answer arrives during the pause. The script must not go on to the next line until
  // it is resumed, and the answer must not get lost.
  FindScreenArguments<DialogueSlideIntent>("Dialogue")->Wait->Continue();
  Wait(1);
  EXPECT_FALSE(GlobalVariables::GetBool("first"));
  Metagame().ResumeCurrentMetagameTask();
  Wait(0.2);

  // From here on, the clock runs four times as fast. The slide that is open now still needs an
  // answer, but "say Three" is passed without one.
  FindScreenArguments<SkipIntent>("Skip")->SkipAction();
  EXPECT_EQ(stage->world.clock.scale, 4);
  FindScreenArguments<DialogueSlideIntent>("Dialogue")->Wait->Continue();
  Wait(1);
  EXPECT_TRUE(Ui().IsVisible("Note"));
  // Skipping ends at the note, because the player has to look at it and close it.
  EXPECT_EQ(stage->world.clock.scale, 1);

  Ui().Close("Note");
  Wait(1);
  // The script has waited for the note to close, as the intent in its last line demands.
  EXPECT_FALSE(running.Running());
  EXPECT_TRUE(Ui().IsVisible("MuseumButtons"));
  EXPECT_FALSE(Ui().IsVisible("Skip") || Ui().IsVisible("Dialogue"));
}

TEST_F(Sequences, AnAutomaticTaskBeginsWithACameraCutToItsCharacters) {
  const CharacterInstance& guard =
      *Characters().EnsureCharacterSpawned(2, {1.5f, 0, 0.5f}, false, true, false);
  // Held in an optional so that the lock can be released in the middle of the test. The first
  // script starts while it is held, the next ones after its release.
  std::optional<StoryFocus::Lock> closingHub(std::in_place, Executor());
  const auto running =
      StartScript({"Core.SetRoomLightness room=main-lobby lightness=0.5 duration=1",
                   "Character.InitialTaskSpawn character=57 waypoint=2 camera_focus_character=0",
                   "Camera.ZoomOnWaypoint waypoint=2", "say Here"});
  // A single frame is too short for a gliding camera or a walking character. Whatever has reached
  // its goal now was put there at once.
  stage->Step();
  const Vec3 place(1.5f, 0, 1);
  const Vec3 sight = CameraMovement().PositionToCameraTarget(place);
  EXPECT_LT(glm::distance(CameraMovement().Self().WorldPosition(), sight), 0.1f);
  // Voru started at (1, 0, -3), about 4 units from this place, so a distance below 1.5 after one
  // frame can't come from walking.
  EXPECT_LT(glm::distance(Characters().GetPosition(kVoru), place), 1.5f);
  // The script asks for a change within one second, but at the start of such a task the room
  // changes immediately.
  EXPECT_EQ(Executor().BuildingManager->GetRoomById(Sample::kLobby)->Darkness.Value(), 0.5f);
  // The guard stands half a unit from the place that the camera shows, and isn't part of the
  // script.
  EXPECT_EQ(guard.Opacity(), 0);
  closingHub.reset();
  const auto part = StartScript({"Camera.ZoomOnWaypoint waypoint=1", "say There"});
  stage->Step();
  // Without the lock, the camera glides, so after one frame it is still near the old view. The
  // script after this one sets the duration to 0 and gets a cut again.
  EXPECT_LT(glm::distance(CameraMovement().Self().WorldPosition(), sight), 0.5f);
  const auto partWithCut = StartScript({"Camera.ZoomOnWaypoint waypoint=1 duration=0", "say There"});
  stage->Step();
  EXPECT_GT(glm::distance(CameraMovement().Self().WorldPosition(), sight), 1);
  PlayToEnd(running);
  PlayToEnd(part);
  PlayToEnd(partWithCut);
  EXPECT_LT(glm::distance(Characters().GetPosition(kVoru), place), 0.1f);

  // This script starts in the background and moves itself to the foreground. It must then show its
  // place and hide the guard like a script that was in the foreground from the start.
  const auto fromBehind = StartScript({SetVariableLine("chatter"), "Core.SetSequenceType foregrounded=1",
                                       "Camera.ZoomOnWaypoint waypoint=2", "say Here"},
                                      false);
  Wait(0.5);
  EXPECT_EQ(guard.Opacity(), 0);
  EXPECT_LT(glm::distance(CameraMovement().Self().WorldPosition(), sight), 0.1f);
  PlayToEnd(fromBehind);
}

TEST_F(Sequences, ANewTaskIsAnnouncedButNotDuringATutorial) {
  // Any registered screen can serve as the announcement, so the test borrows the note.
  Executor().TaskAvailableElement = Ui().TryFindElement("Note");
  // Pretends that a tutorial is running until the optional is reset.
  std::optional<Zelbrook::Vtui::ScopedActivity> lesson(std::in_place, Zelbrook::Vtui::PlayerActivity::Lesson);
  TaskManager::TaskBecameAvailable().Raise(*RenoDatabase::TaskDefinition(2), false);
  EXPECT_FALSE(Ui().IsVisible("Note"));
  lesson.reset();
  TaskManager::TaskBecameAvailable().Raise(*RenoDatabase::TaskDefinition(2), false);
  EXPECT_TRUE(Ui().IsVisible("Note"));
}

TEST_F(Sequences, SimultaneousLinesAreShownOneAfterTheOther) {
  // This script starts first, but its character has to walk before it speaks. The line of the
  // second script therefore comes first.
  const auto walker = StartScript({"Character.WalkTo character=57 waypoint=2", "say Late"});
  const auto speaker = StartScript({"say Early", "say Again"});
  Wait(3);
  // Nobody has answered yet, so after three seconds the early line must still be there, even
  // though the other script may want to speak by now.
  EXPECT_EQ(FindScreenArguments<DialogueSlideIntent>("Dialogue")->SlideDefinition.DialogueText, "Early");
  // Also answers the lines of the other script, since both use the same dialogue screen.
  PlayToEnd(walker);
  PlayToEnd(speaker);
  EXPECT_TRUE(Executor().Idle() && Ui().IsVisible("MuseumButtons"));
}

TEST_F(Sequences, PicturesAreLoadedEarlyAndKeptUntilTheScriptEnds) {
  AddContentFolder(DataFolder());
  // Only looks the picture up, so that the check itself doesn't load it.
  const auto isRead = [](AssetId id) {
    return Assets::Find<Texture>(AssetDefinition::GetBundledLocation(id) + ".png") != nullptr;
  };
  for (const AssetId id : std::vector<AssetId>{901, 902}) {
    ASSERT_TRUE(WriteFile(DataFolder() / (AssetDefinition::GetBundledLocation(id) + ".png"),
                          EncodePng(Picture(3, 2))));
    RenoDatabase::Store(AssetDefinition{id, "Image"});
  }
  // Changes a copy and stores it under the same id. Picture 901 is now needed by any line that
  // Voru speaks, while picture 902 is named in the address of an intent. The game has to find
  // both.
  CharacterDefinition voru = *RenoDatabase::CharacterDefinition(kVoru);
  voru.DialogueSlideStates = {{0, "Calm", 901}};
  RenoDatabase::Store(voru);

  // The first line waits until the note is closed, so both pictures belong to lines that haven't
  // been reached.
  const auto running = StartScript({"Ui.Open element=Note intent=intent:/AwaitClose", "say One",
                                    "Ui.Open element=Note intent=intent:/FullscreenImage?imageAsset=902"});
  EXPECT_TRUE(stage->StepUntil([&] { return isRead(901) && isRead(902); }));
  // Proves that the pictures were read ahead of the lines that need them.
  EXPECT_FALSE(FindScreenArguments<DialogueSlideIntent>("Dialogue"));
  running.Stop();
  Wait(0.1);
  EXPECT_FALSE(isRead(901) || isRead(902));
}

TEST_F(Sequences, AMistakeOrAStopReleasesTheFocus) {
  // The first three lines are faulty: a missing waypoint, a character that isn't a number, and an
  // unknown screen. Each is passed over, and the last line still runs. Only the first two leave a
  // report.
  PlayToEnd(StartScript({"Character.WalkTo character=57", "Camera.FollowCharacter character=x",
                         "Ui.Open element=Nowhere", SetVariableLine("reached")}));
  EXPECT_THAT(TakeWarningsAndErrors(),
              ElementsAre(HasSubstr("needs \"waypoint\""), HasSubstr("FollowCharacter")));
  EXPECT_TRUE(GlobalVariables::GetBool("reached"));

  const auto stale = StartScript({"say One"});
  Executor().StopAll();
  const auto fresh = StartScript({"say Two"});
  // This script has already been ended by StopAll. Stopping it once more must not take the focus
  // away from the script that has started since.
  stale.Stop();
  Wait(0.5);
  EXPECT_FALSE(Executor().Idle());
  fresh.Stop();
  Wait(0.1);
  EXPECT_TRUE(Executor().Idle());
}

TEST_F(Sequences, TimeoutsAndBackgroundScriptsDoNotBlockTheStory) {
  // With a timeout of 0, the script goes on while Voru is still walking. The second line then
  // sends the rest of the script to the background.
  const auto running = StartScript({"Character.WalkTo character=57 waypoint=2 timeout=0",
                                    "Core.SetSequenceType foregrounded=0", "Camera.Shake duration=1",
                                    SetVariableLine("later")});
  Wait(0.8);
  // After 0.8 seconds the foreground part is over, the walk isn't, and the shaking, which takes
  // one second, still holds back the last line.
  EXPECT_FALSE(running.Running() || Characters().IsCharacterIdle(kVoru) || GlobalVariables::GetBool("later"));
  EXPECT_TRUE(Executor().Idle());
  Wait(1.5);
  EXPECT_TRUE(GlobalVariables::GetBool("later"));

  StartScript({"Core.SetSequenceType foregrounded=0", "Camera.Shake"});
  // No frame has passed since the start. The script must give up the foreground during its very
  // first run.
  EXPECT_TRUE(Executor().Idle());
}

TEST_F(Sequences, ABackgroundScriptShowsTheSpeechBubbleOfTheSpeaker) {
  // Stored by hand, because the lines of AddScript put the speaker on the left, and this test
  // needs one who talks on the right.
  RenoDatabase::Store(DialogueSlideDefinition{
      .SequenceItemId = 1, .RightSideActorId = kVoru, .TalkingSide = 1, .DialogueText = "Over here!"});
  RenoDatabase::Store(
      SequenceDefinition{.SequenceItemId = 2, .ChildSequenceItemIds = {{SequenceItemId::kDialogueSlide, 1}}});
  PlayToEnd(CoroutineDirector::StartCoroutine(Executor().ExecuteSequenceRoutine(2, false)));
  EXPECT_EQ(Characters().ChatterDialogueHandler->SpeechText->text, "Over here!");
}

TEST_F(Sequences, AScriptCanPlayATaskWithALevel) {
  // The task keeps its other properties and only gets a new script, which requests a level.
  TaskDefinition task = *RenoDatabase::TaskDefinition(2);
  task.SequenceId = AddScript({"Core.StartCoreGame levelId=7"});
  RenoDatabase::Store(task);
  PlayToEnd(CoroutineDirector::StartCoroutine(TaskManager::BeginTaskGroup({}, false)));
  Earn("star", 3);
  // Declared before the subscription, whose callback writes to it, so that it exists for as long
  // as the callback can be called.
  int level = 0;
  const Subscription toLevel =
      RenovationGameApi::Gameplay().GameplayLevelRequested.Subscribe([&](int asked) { level = asked; });

  const auto running = StartScript({"Core.CompleteTask task_id=2"});
  Wait(2);
  EXPECT_EQ(level, 7);
  // Requesting the level isn't enough. The task counts as completed only after the player has come
  // back from it.
  EXPECT_FALSE(TaskManager::TaskComplete(2));
  Metagame().ReturnToMetagame();
  Wait(0.5);
  // PlayToEnd answers only dialogue and design choices. Any other screen that opens after the
  // return has to be closed here, or the script could wait for it.
  Ui().CloseAll();
  PlayToEnd(running);
  EXPECT_TRUE(TaskManager::TaskComplete(2));
  // Three stars were earned above, and the task has cost one of them.
  EXPECT_EQ(StarBalance(), 2);
  // Reads the file itself, which shows that the progress was saved without a request from the
  // test.
  EXPECT_EQ(ReadSaveFromDisk().CompletedTasks.size(), 2u);
  EXPECT_EQ(CoinBalance(), 50) << "the reward for the milestone";
}

TEST_F(Sequences, ChatterStartsByItselfAndThenPauses) {
  // Stores a chatter that may start at random, provided that the variable "mood" is true, and then
  // pauses for 30 seconds. Its script sets the variable `mark`, which shows that it has run.
  const auto chatter = [&](int id, const char* mark, const char* room) {
    RenoDatabase::Store(
        ChatterDefinition{.ChatterId = ChatterId(id),
                          .RoomId = room,
                          .SequenceId = AddScript({SetVariableLine(mark)}),
                          .CharacterId = kVoru,
                          .RandomTrigger = true,
                          .AvailabilityConditionals = {{0, "mood", ConditionalOperator::IsTrue}},
                          .DisableDurationAfterTrigger = 30});
  };
  chatter(1, "lobby", Sample::kLobby);
  // This room is closed to visitors, so the last check expects that its chatter has never started.
  chatter(2, "locked", Sample::kHall);
  // Clears the mark and then looks every half second, so the function returns soon after the
  // chatter starts, or false when the time is up.
  const auto isHeardWithin = [&](double seconds) {
    GlobalVariables::SetVariable("lobby", "0");
    for (double waited = 0; waited < seconds && !GlobalVariables::GetBool("lobby"); waited += 0.5) Wait(0.5);
    return GlobalVariables::GetBool("lobby");
  };
  // The variable "mood" isn't set yet, so the condition holds the chatter back.
  EXPECT_FALSE(isHeardWithin(11));
  GlobalVariables::SetVariable("mood", "1");
  auto& acting = *Characters().GetCharacterVisuals(kVoru)->Animation;
  // Disables the animator so that the poses entered by hand stay as they are. A seated character
  // must not start to chat.
  acting.Animator->SetEnabled(false);
  acting.EnterAnimation({.AnimationId = "Seated"});
  EXPECT_FALSE(isHeardWithin(11));
  acting.EnterAnimation({.AnimationId = "Standing", .IsLocomotionState = true});
  EXPECT_TRUE(isHeardWithin(20)) << "the character may be visiting some furniture first";
  // 28 seconds lie within the pause of 30 seconds that follows the chatter. The next 24 seconds
  // reach well beyond it, to 52.
  EXPECT_FALSE(isHeardWithin(28));
  EXPECT_TRUE(isHeardWithin(24));
  ChatterChecker::Current()->EndAllChatters();
  // 40 seconds are longer than the pause, so the silence must come from ending all chatter.
  EXPECT_FALSE(isHeardWithin(40) || GlobalVariables::GetBool("locked"));
}

TEST_F(Sequences, IdleCharactersVisitNearbyFurniture) {
  constexpr CharacterId kDouble = 90;
  RenoDatabase::Store(CharacterDefinition{.CharacterId = kDouble, .EngineId = "best-friend"});
  const Vec3 start = Characters().GetPosition(kVoru);
  // Repeats the test with a second character, whose definition contains little more than an id and
  // a name.
  for (const CharacterId id : {kVoru, kDouble}) {
    // Removes the other characters, so that the list of ids at the end of the loop proves that
    // nobody else has appeared.
    Characters().Clear();
    Characters().EnsureCharacterSpawned(id, start, false, true, false);
    const auto isElsewhere = [&] { return glm::distance(Characters().GetPosition(id), start) > 2; };
    // The character sets out by itself at a time that the test doesn't know. The loop allows 300
    // seconds, but ends as soon as the character is far enough away.
    for (int i = 0; i < 300 && !isElsewhere(); ++i) Wait(1);
    EXPECT_TRUE(isElsewhere());
    EXPECT_THAT(Characters().GetSpawnedCharacterIds(), ElementsAre(id));
  }
  ChatterChecker::Current()->EndAllChatters();
  // Ending all chatter also has to end a visit to furniture. The double is the character that the
  // loop has left in the museum.
  EXPECT_TRUE(Characters().IsCharacterIdle(kDouble));
}

TEST_F(Sequences, ACharacterStandsUpInFrontOfTheSeat) {
  // Both an order to stand and an order to walk must make the character get up properly first.
  for (const char* order : {"Stand", "WalkTo"}) {
    SCOPED_TRACE(order);
    PlayToEnd(StartScript({"Character.Sit character=57 waypoint=1 direction=d180 y_offset=0.12"}));
    Wait(0.3);
    const Vec3 seat = Characters().GetPosition(kVoru);
    // Keeps the position at the first moment when the character is in the state "Move" again.
    // Later changes to this state are ignored, because by then it has walked on.
    std::optional<Vec3> upright;
    const Subscription watch =
        Characters().GetCharacterVisuals(kVoru)->Animation->Animator->onEnter.Subscribe(
            [&](const std::string& state) {
              if (state == "Move" && !upright) upright = Characters().GetPosition(kVoru);
            });
    PlayToEnd(StartScript({fmt::format("Character.{} character=57 waypoint=2", order)}));
    ASSERT_TRUE(upright);
    // The seat was raised by 0.12, so the character must be back on the floor before it walks.
    EXPECT_NEAR(upright->y, 0, 0.01);
    // With the direction d180, the front of the seat points towards negative z. The character must
    // get up between 0.3 and 0.6 units in front of it, not inside it.
    EXPECT_NEAR(seat.z - upright->z, 0.45, 0.15);
    EXPECT_LT(glm::distance(Characters().GetPosition(kVoru), Vec3(1.5f, 0, 1)), 0.1f);
  }
}

TEST_F(Sequences, ACharacterCalledAwayDoesNotSitDownLater) {
  // A timeout ends only the script's waiting, not the action. The four values let the next order
  // arrive at different moments of walking to the seat and sitting down.
  for (const double seconds : {0.2, 1.0, 2.5, 3.5}) {
    PlayToEnd(
        StartScript({fmt::format("Character.Sit character=57 waypoint=1 direction=d180 timeout={}", seconds),
                     "Character.Stand character=57 waypoint=2"}));
    // Leaves enough time for a forgotten order to sit to show its effect.
    Wait(3);
    EXPECT_FALSE(Characters().GetCharacterVisuals(kVoru)->Animation->IsSitting()) << seconds;
    EXPECT_LT(glm::distance(Characters().GetPosition(kVoru), Vec3(1.5f, 0, 1)), 0.2f) << seconds;
  }
}

TEST_F(Sequences, AClappingCharacterCalledAwayDoesNotSitDown) {
  // The timeout of 0 lets the order to sit arrive while the character is still clapping. The order
  // to stand follows 0.3 seconds later.
  PlayToEnd(StartScript({"Character.PlayAnimation character=57 animation=1 timeout=0",
                         "Character.Sit character=57 waypoint=1 direction=d180 timeout=0.3",
                         "Character.Stand character=57 waypoint=2 timeout=1"}));
  Wait(4);
  EXPECT_FALSE(Characters().GetCharacterVisuals(kVoru)->Animation->IsSitting());
}

TEST_F(Sequences, ACharacterCalledBackWhileSettingOutStays) {
  // The order to turn back is replaced after these times by the original one, at different moments
  // of the turn. Only the last order may count, so the character must end at waypoint 2.
  for (const double seconds : {0.3, 0.9, 1.1}) {
    PlayToEnd(StartScript({"Character.WalkTo character=57 waypoint=2",
                           fmt::format("Character.WalkTo character=57 waypoint=1 timeout={}", seconds),
                           "Character.WalkTo character=57 waypoint=2"}));
    Wait(3);
    EXPECT_LT(glm::distance(Characters().GetPosition(kVoru), Vec3(1.5f, 0, 1)), 0.3f) << seconds;
  }
}

TEST_F(Sequences, ACharacterToldTwiceToSitCanStillStandUp) {
  const std::string sit = "Character.Sit character=57 waypoint=1 direction=d180 timeout=";
  // The second order to sit comes 0.6 seconds after the order to walk, when the character may
  // still be busy with leaving the seat. The final order must get it up regardless of that.
  PlayToEnd(StartScript({sit + "3.4", "Character.WalkTo character=57 waypoint=1 timeout=0.6", sit + "0.5",
                         "Character.Stand character=57 waypoint=2"}));
  Wait(3);
  EXPECT_FALSE(Characters().GetCharacterVisuals(kVoru)->Animation->IsSitting());
}

TEST_F(Sequences, ACharacterWhoIsSittingDownStandsWhenTheSceneIsSkipped) {
  for (const double seconds : {1.0, 2.2, 3.0, 5.0}) {
    PlayToEnd(StartScript(
        {fmt::format("Character.Sit character=57 waypoint=1 direction=d180 timeout={}", seconds)}));
    // Executes the order at once, as skipping does, while the character is still in the middle of
    // sitting down after the timeout.
    Executor().ExecuteSequenceImmediate(AddScript({"Character.Stand character=57 waypoint=2"}), 0, -1);
    Wait(3);
    EXPECT_FALSE(Characters().GetCharacterVisuals(kVoru)->Animation->IsSitting()) << seconds;
  }
}

TEST_F(Sequences, ACharacterSpokenToWhileSittingDownStillSitsDown) {
  CharacterInstance& voru = *Characters().GetCharacterVisuals(kVoru);
  const Vec3 seat(1, 0, -3);
  // Places the character one unit in front of the seat, so that it first has to walk to it.
  voru.MoveTo(seat - Vec3(0, 0, 1), false);
  const auto sitting = StartScript({"Character.Sit character=57 waypoint=1 direction=d180 y_offset=0.12"});
  // True in the short time between arriving at the seat and sitting down, when the character has
  // stopped walking.
  const auto stands = [&] {
    return voru.Locomotion->Idle() && glm::distance(voru.Self().WorldPosition(), seat) < 0.5f;
  };
  // Uses single frames instead of Wait, so as not to miss that moment. The limit is 10 seconds.
  for (int i = 0; i < 300 && !stands(); ++i) stage->Step(1. / 30);
  stage->Step(1. / 30, 3);
  // Turns the character away from the direction that the seat requires, as someone who speaks to
  // it could. It must still complete the order.
  voru.SetRotation(kNoRotation);
  PlayToEnd(sitting);
  EXPECT_TRUE(voru.Animation->IsSitting());
}

TEST_F(Sequences, CharactersMoveAwayFromInFrontOfASeatedOne) {
  constexpr CharacterId kSitter = 90;
  // The loop below may last as long as both times together, 5.5 seconds. If the game looks less
  // often in future, the first number has to grow.
  constexpr double kLongestBetweenLooks = 5, kSecondsToSetOut = 0.5;
  RenoDatabase::Store(CharacterDefinition{.CharacterId = kSitter, .EngineId = "best-friend"});
  // Puts the seat on the line of sight through Voru, 1.6 units away from him, so that one of them
  // can cover the other on the screen.
  const Vec3 seat = Characters().GetPosition(kVoru) + 1.6f * Horizontal(kViewAxis);
  Characters().EnsureCharacterSpawned(kSitter, seat, false, true, false);
  auto& acting = *Characters().GetCharacterVisuals(kSitter)->Animation;
  // Keeps the seated pose that is entered by hand, as an enabled animator could leave it again.
  acting.Animator->SetEnabled(false);
  acting.EnterAnimation({.AnimationId = "Seated", .SetsCharacterState = "sitting"});
  bool leaves = false;
  // Looks every tenth of a second, because the walk may be too short to be noticed at the end.
  for (double waited = 0; waited < kLongestBetweenLooks + kSecondsToSetOut && !leaves; waited += 0.1) {
    Wait(0.1);
    leaves = !Characters().GetCharacterVisuals(kVoru)->Locomotion->Idle();
  }
  EXPECT_TRUE(leaves);
}

TEST_F(Sequences, AllChatterEndsWhenTheStoryBegins) {
  // The first chatter belongs to the ChatterChecker, the second one to the character itself. Both
  // begin with a shaking camera, so they are still in their first line when they are ended.
  RenoDatabase::Store(ChatterDefinition{
      .ChatterId = 1,
      .SequenceId =
          AddScript({"Camera.Shake", "Character.WalkTo character=57 waypoint=x", SetVariableLine("heard")})});
  ChatterChecker::Current()->ExecuteChatter(1);
  Notes special;
  Characters()
      .GetCharacterVisuals(kVoru)
      ->runningSpecialChatter.emplace([&] { special.push_back("start"); }, [&] { special.push_back("end"); })
      .Start(Executor().ExecuteSequenceRoutine(AddScript({"Camera.Shake", SetVariableLine("heard")}), false));

  // Ends everything twice, as two tasks in a row would. The callback for the end must still be
  // called only once.
  for (int task = 0; task < 2; ++task) ChatterChecker::Current()->EndAllChatters();
  Wait(2);
  EXPECT_FALSE(GlobalVariables::GetBool("heard"));
  EXPECT_THAT(special, ElementsAre("start", "end"));
}

TEST_F(Sequences, ALongPressOffersDesignsAndThePaidOneIsSaved) {
  Earn("coin", 60);
  const auto& bystander = *Characters().EnsureCharacterSpawned(58, {4, 0, -3}, true, true, false);
  CameraMovement().SetPosition({0, 0, 3}, true);
  Wait(0.5);
  auto& input = stage->world.Get<Input>();
  // Converts the place in the museum to a point on the screen, where the input expects it. The
  // camera must not move between this and the press.
  const Vec2 place = CameraMovement().Cam->WorldToScreen({0, 1, 3});
  input.Press(place);
  Wait(0.3);
  // A second finger, with the number 1, touches the screen before the long press is complete.
  input.Press(place + Vec2(100), 1);
  Wait(1.3);
  input.Release(place + Vec2(100), 1);
  // The first finger is still down, and for long enough to count as a long press. Having been part
  // of a gesture with two fingers, it must not open anything.
  Wait(1.3);
  EXPECT_FALSE(Ui().IsVisible("HoldCountdown") ||
               FindScreenArguments<ObjectChoiceDialogIntent>("ObjectChoice"))
      << "two fingers zoom and must not open the choice";
  input.Release(place);
  Wait(0.1);
  input.Press(place);
  Wait(0.6);
  // About half of the time has passed after 0.6 seconds. The additional 0.7 seconds complete the
  // long press.
  EXPECT_NEAR(FindScreenArguments<UpgradeCountdownIntent>("HoldCountdown")->Progress, 0.5, 0.15);
  Wait(0.7);
  input.Release(place);
  auto* objectChoice = FindScreenArguments<ObjectChoiceDialogIntent>("ObjectChoice");
  ASSERT_TRUE(objectChoice) << "the player is asked which of two objects is meant";
  objectChoice->Result->Continue(0);
  Wait(0.3);

  auto* dialog = FindScreenArguments<PlacementUpgradeDialogIntent>("LookChoice");
  ASSERT_TRUE(dialog);
  EXPECT_THAT(dialog->UpgradeChoices,
              ElementsAre(Field(&UpgradeChoice::Data, 0), Field(&UpgradeChoice::Data, 50), _));
  // A chatter that starts and ends during the choice must not bring back the characters that were
  // hidden for it.
  PlayToEnd(StartScript({SetVariableLine("chatter")}, false));
  Wait(0.8);
  EXPECT_EQ(bystander.Opacity(), 0);
  // The empty screen doesn't take any money, so the test pays before it answers. Of the 60 coins,
  // 10 remain.
  ASSERT_TRUE(Progression::TrySpend(*BalanceManager::TryGetCurrency("coin"), 50));
  dialog->Result->Continue(2);
  Wait(1.6);
  EXPECT_TRUE(PlayerActivityStack::Current().IsPlayerFree());
  // The test never asks for a save. The new design and the payment can only come back if the game
  // has saved them itself.
  KillAndRestartGame();
  CreateMuseum();
  EXPECT_EQ(CoinBalance(), 10);
  EXPECT_EQ(ShownDesignIndex(Sample::kFirstExhibit), 2);
  // Both exhibits belong to the same upgrade group, so the choice for one changes the other as
  // well.
  EXPECT_EQ(ShownDesignIndex(Sample::kSecondExhibit), 2);
}

TEST_F(Sequences, ACharacterBesideFurnitureWorksOnItsChange) {
  auto& voru = *Characters().GetCharacterVisuals(kVoru);
  // At the first place, the character is too far from the exhibit and keeps its normal pose. At
  // the second one, it stands beside the exhibit and works on it.
  for (const auto& [place, pose] : {std::pair{Vec3(2, 0, -3), "Move"}, {Vec3(-3, 0, 1.2f), "Hammer"}}) {
    voru.PlaceAt(place, false);
    const auto choosing = StartScript(
        {fmt::format("Character.LookAtObject character=57 object={} timeout=0", Sample::kFirstExhibit),
         fmt::format("Object.ShowPlacementChoices object={}", Sample::kFirstExhibit)});
    Wait(1.5);
    EXPECT_EQ(voru.Animation->Animator->CurrentState(), pose);
    // The choice appears only after this additional time, while the character works.
    Wait(2.1);
    EXPECT_TRUE(FindScreenArguments<PlacementUpgradeDialogIntent>("LookChoice"));
    PlayToEnd(choosing);
  }

  const auto skipped =
      StartScript({fmt::format("Character.LookAtObject character=57 object={}", Sample::kFirstExhibit),
                   "say Look", fmt::format("Object.ShowPlacementChoices object={}", Sample::kFirstExhibit)});
  Wait(1.5);
  FindScreenArguments<SkipIntent>("Skip")->SkipAction();
  FindScreenArguments<DialogueSlideIntent>("Dialogue")->Wait->Continue();
  // Half a second is much less than the time that the choice took to appear above.
  Wait(0.5);
  EXPECT_TRUE(FindScreenArguments<PlacementUpgradeDialogIntent>("LookChoice"))
      << "skipping doesn't wait for the character";
  PlayToEnd(skipped);
}

TEST_F(Sequences, CharactersStepAsideForOneWhoWorksOnFurniture) {
  // A character can shift its body without changing its position in the museum, so the offset has
  // to be added to see where it appears.
  const auto bodyPosition = [](const CharacterInstance& who) {
    return who.Self().WorldPosition() + who.Self().Get<Footwork>()->bodyOffset;
  };
  auto& voru = *Characters().GetCharacterVisuals(kVoru);
  voru.PlaceAt({-3, 0, 1.2f}, false);
  // Half a unit beside Voru, which is close enough for the two to cover each other.
  const Vec3 place(-2.5f, 0, 1.2f);
  auto& guard = *Characters().EnsureCharacterSpawned(2, place, false, true, false);
  guard.PropManager->SpawnProp("Sweep");
  const auto choosing = StartScript(
      {fmt::format("Character.LookAtObject character=57 object={} timeout=0", Sample::kFirstExhibit),
       fmt::format("Character.LookAtObject character=2 object={} timeout=0", Sample::kFirstExhibit),
       fmt::format("Object.ShowPlacementChoices object={}", Sample::kFirstExhibit)});
  Wait(4);
  EXPECT_EQ(voru.Animation->Animator->CurrentState(), "Hammer");
  EXPECT_FALSE(CanHideEachOtherOnScreen(bodyPosition(guard) - bodyPosition(voru), 1.4f));
  // Stepping aside is temporary. The guard must have returned to its place before the choice is
  // even answered.
  Wait(2.5);
  EXPECT_LT(glm::distance(bodyPosition(guard), place), 0.1f);
  PlayToEnd(choosing);
}

TEST_F(Sequences, TheFirstDesignIsShownBeforeTheChoice) {
  // The index -1 means that the exhibit has no design yet.
  Executor().Furnisher->SetPlacement(Sample::kFirstExhibit, -1, DesignChange::kAtOnce);
  const auto choosing =
      StartScript({fmt::format("Object.ShowPlacementChoices object={}", Sample::kFirstExhibit)});
  // Falls between two events: the first design is already in place, but the choice has to wait
  // until the player has seen it.
  Wait(0.5);
  EXPECT_EQ(RenoDatabase::ObjectDefinition(Sample::kFirstExhibit)->CurrentPlacementIndex, 0);
  EXPECT_FALSE(FindScreenArguments<PlacementUpgradeDialogIntent>("LookChoice"));
  Wait(2);
  EXPECT_TRUE(FindScreenArguments<PlacementUpgradeDialogIntent>("LookChoice"));
  PlayToEnd(choosing);
}

TEST_F(Sequences, IntentsAreReadFromAddresses) {
  const auto read = [](const std::string& address) { return UiIntentFactory::Create("intent:/" + address); };
  EXPECT_EQ(read("DayEnd?phase=sleep")->As<DayEndIntent>()->Phase, DayEndIntent::DayEndPhase::Sleep);
  // An unknown name of a phase isn't an error, but leads to the phase Intro.
  EXPECT_EQ(read("DayEnd?phase=noon")->As<DayEndIntent>()->Phase, DayEndIntent::DayEndPhase::Intro);
  // The address has no parameters, so this checks the default duration.
  EXPECT_EQ(read("TextTransition")->As<TextTransitionIntent>()->DisplayDuration, 3);
  // Commas separate the entries, and an empty entry between two commas is kept.
  EXPECT_THAT(read("AssetPack?packIDs=a+,,b")->As<AssetPackIntent>()->PackIDs, ElementsAre("a", "", "b"));
  EXPECT_EQ(read("PlayVideo?videoAsset=100&subtitleAsset=110")->As<PlayVideo>()->Subtitles.AssetId,
            AssetId(0));
  EXPECT_FALSE(read("Newspaper?animateStart=true")->As<UiNewspaper>()->AnimateStart);
}

// Needs no museum, so it doesn't use the fixture of the other tests.
TEST(ToolingExportTest, EnumerationsAreExportedAsJavaScript) {
  std::string script;
  // Also fills `script` through the reference, so this line must come before the check of the
  // text.
  EXPECT_THAT(EnumDescriptor::ToDescriptorJson(EnumDescriptor::ScriptingEnums(), script), SizeIs(5));
  EXPECT_THAT(
      script,
      HasSubstr(R"(this.conditionalOperatorObjects = [{"id":0,"name":"=","description":"Equal To"},)"));
}

}  // namespace
}  // namespace Vantorel::Museum
