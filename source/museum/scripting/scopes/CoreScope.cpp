/*
 * Carries out the script methods that steer the story and the building: sequences, tasks, rooms,
 * levels, variables and the night. The played versions are coroutines that may wait or start a
 * fade, while the immediate versions act at once, in several cases through the same helper with a
 * fade of zero seconds. A method whose needed argument is absent does nothing. The results live
 * outside this code, in the executor, the task manager, the building and the global variables.
 * CoreScope() ties the functions to their ids, and its argument keys have to match the strings
 * that the functions look up.
 */
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameState.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/scripting/SequenceRunner.h"
#include "museum/scripting/scopes/Scopes.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "ui/UiIntentFactory.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using namespace ScriptContext;
using RenovationGame::RenovationGameApi;

// The second value is the fallback for a missing "duration" and matches the "0.5" in the
// descriptor, so change both together. The third is both the length of the night fades and the
// wait in EndNight.
constexpr float kLightenSeconds = 1, kLightnessSeconds = 0.5f, kNightFadeSeconds = 2;
// Stands for "no particular level" and has to match the "-1" default of levelId in the descriptor.
constexpr int kNextLevel = -1;
// The second wait starts when the first has ended, so the flashlight appears about 5 seconds after
// the night begins, not 4.
constexpr double kSecondsUntilNightScreen = 1, kSecondsUntilFlashlight = 4;

// Dereferences the manager without a check, so it must be set before any room or night method
// runs.
MuseumBuildingManager& Building() {
  return *Executor().BuildingManager;
}

// Awaits the started sequence, so the calling script goes on when that routine has finished.
Routine StartSequence(MethodCall call) {
  const auto id = call.Find<SequenceId>("sequence_id");
  // The caller's own state is the fallback for a missing "foregrounded": a foregrounded script
  // starts a foregrounded sequence. If the runner no longer exists, the caller counts as
  // backgrounded.
  const bool isCallerForegrounded = !call.Runner.expired() && call.Runner.lock()->Foregrounded();
  if (id) co_await Executor().ExecuteSequenceRoutine(*id, call.Get("foregrounded", isCallerForegrounded));
}

void StartSequenceImmediate(const MethodCall& call) {
  if (const auto id = call.Find<SequenceId>("sequence_id")) Executor().ExecuteSequenceImmediate(*id);
}

// Shared by the played and immediate forms. The result is null if the argument is missing, and a
// null from the database is passed on, so callers test the pointer before using it.
const TaskGroupDefinition* TaskGroupOf(const MethodCall& call) {
  const auto id = call.Find<int>("task_group");
  return id ? RenoDatabase::TaskGroup(*id, "Attempted to begin task group") : nullptr;
}

Routine BeginTaskGroup(MethodCall call) {
  if (const auto* group = TaskGroupOf(call)) co_await TaskManager::BeginTaskGroup(*group, false);
}

void BeginTaskGroupImmediate(const MethodCall& call) {
  if (const auto* group = TaskGroupOf(call)) TaskManager::BeginTaskGroupImmediate(*group);
}

// Plays the task even if the player can't pay for it, so that the story can continue.
Routine CompleteTask(MethodCall call) {
  const auto id = call.Find<TaskId>("task_id");
  const auto* task = id ? RenoDatabase::TaskDefinition(*id) : nullptr;
  // A missing task_id and a failed lookup both end here, before anything is paid or played.
  if (!task) co_return;
  TaskRunner::TryPay(*task);
  co_await TaskRunner::ExecuteTask(*task);
}

// Changes the runner of the script that is making the call, and does nothing if that runner is
// gone. There is nothing to await, so the co_return is what makes this function a coroutine.
Routine SetSequenceType(MethodCall call) {
  if (const auto runner = call.Runner.lock()) runner->SetScriptForegrounded(call.Get("foregrounded", false));
  co_return;
}

// Shared by both unlock forms, which differ just in the length of the fade; 0 means at once.
void UnlockRoomWithin(const MethodCall& call, float seconds) {
  const auto room = call.Find<std::string>("room");
  if (!room) return;
  Building().UnlockRoom(*room);
  // Darkness 0 is fully light. With the flag set, the room is unlocked but keeps its darkness, and
  // a later SetRoomLightness call can light it.
  if (!call.Get("disable_auto_lighten", false)) Building().SetRoomDarkness(*room, 0, seconds);
}

// Starts the fade and ends without waiting for it, so the next script step can run while the room
// is still getting lighter.
Routine UnlockRoom(MethodCall call) {
  co_return UnlockRoomWithin(call, kLightenSeconds);
}
void UnlockRoomImmediate(const MethodCall& call) {
  UnlockRoomWithin(call, 0);
}

void SetLightnessWithin(const MethodCall& call, float seconds) {
  // Scripts give lightness but the building stores darkness, so the value is turned round:
  // lightness 0.75 becomes darkness 0.25. A missing lightness counts as 1, which gives darkness 0.
  if (const auto room = call.Find<std::string>("room"))
    Building().SetRoomDarkness(*room, 1 - call.Get("lightness", 1.f), seconds);
}

Routine SetRoomLightness(MethodCall call) {
  co_return SetLightnessWithin(call, call.GetPositiveNumber("duration", kLightnessSeconds));
}
void SetRoomLightnessImmediate(const MethodCall& call) {
  SetLightnessWithin(call, 0);
}

// Waits until the player has returned from a level and the museum is visible. It must be created before the
// level starts, so that it doesn't miss the return.
class WaitForReturnToMetagame {
 public:
  // The return request alone isn't enough, as the museum may not be showing yet or the Passage
  // activity may still be on the stack. The condition captures this, so the object has to outlive
  // the wait.
  Routine Await() const {
    co_await Until([this] {
      return !isInLevel_ && MetagameState::Current().IsMuseumShown() &&
             !Zelbrook::Vtui::PlayerActivityStack::Current().Contains(
                 Zelbrook::Vtui::PlayerActivity::Passage);
    });
  }

 private:
  // Starts as true, so the wait can't end before a return is requested. It never goes back to
  // true, so each level needs a new object. It's declared before the subscription so that it is
  // set before the callback can write to it.
  bool isInLevel_ = true;
  // The callback writes through this, so the object must stay at the same address while
  // subscribed.
  Subscription returnSubscription_ =
      RenovationGameApi::Metagame().ReturnToMetagameRequested.Subscribe([this] { isInLevel_ = false; });
};

// Starts a level and waits until the player returns to the museum. If nothing handles the request, or if the
// story plays automatically without a player, no level is started, because this would wait forever.
Routine StartCoreGame(MethodCall call) {
  auto& gameplay = RenovationGameApi::Gameplay();
  if (!gameplay.GameplayLevelRequested.HasSubscribers() || TaskManager::AutomateAllInteraction()) co_return;
  const int level = call.Get("levelId", kNextLevel);
  WaitForReturnToMetagame returnToMuseum;
  // A given level is requested as it stands, while the fallback is one less than the level
  // balance: levelId 5 requests 5, and a balance of 12 with no levelId requests 11.
  gameplay.RequestGameplayLevel(level != kNextLevel ? level
                                                    : BalanceManager::GetBalance(BalanceManager::kLevel) - 1);
  co_await returnToMuseum.Await();
}

void SetGlobalVariableImmediate(const MethodCall& call) {
  const auto name = call.Find<std::string>("variable"), value = call.Find<std::string>("value");
  if (name && value) GlobalVariables::SetVariable(*name, *value);
}

void DarkenAllRooms(float seconds) {
  for (const auto& room : Building().Rooms) Building().SetRoomDarkness(room->RoomId, 1, seconds);
}

// Works from each room's unlock state, not from its light before the night: an unlocked room that
// was at darkness 0.6 comes back at 0, and a locked one at its default darkness.
void RestoreRoomLight(float seconds) {
  for (const auto& room : Building().Rooms)
    Building().SetRoomDarkness(room->RoomId, room->Unlocked ? 0 : room->DefaultDarkness, seconds);
}

// Can be null, so both callers test it before they touch the props.
CharacterInstance* MainCharacter() {
  return Characters().GetCharacterVisuals(CharacterDefinition::kMainCharacterId);
}

Routine StartNight(MethodCall call) {
  // Kept as an optional to tell a missing argument from false: missing means no night at all,
  // false means a night without the flashlight.
  const auto equipsFlashlight = call.Find<bool>("equipFlashlight");
  if (!equipsFlashlight) co_return;
  // Starts the fade without waiting, so the screen opens after 1 second, halfway through the
  // 2-second fade.
  DarkenAllRooms(kNightFadeSeconds);
  co_await Seconds{kSecondsUntilNightScreen};
  Screens::Open(Screens::Find("DayEnd"),
                Zelbrook::Vtui::UiIntentFactory::Create("intent:/DayEnd?phase=NightMode"));
  co_await Seconds{kSecondsUntilFlashlight};
  // Looked up after the waits, so no character pointer is held while the routine is suspended.
  if (CharacterInstance* guide = MainCharacter(); guide && *equipsFlashlight)
    guide->PropManager->SpawnProp("Flashlight");
}

void StartNightImmediate(const MethodCall&) {
  DarkenAllRooms(0);
}

Routine EndNight(MethodCall) {
  RestoreRoomLight(kNightFadeSeconds);
  // Lasts as long as the fade, so the prop goes away when the rooms have reached their light.
  co_await Seconds{kNightFadeSeconds};
  if (CharacterInstance* guide = MainCharacter()) guide->PropManager->DespawnCurrentProp();
}

void EndNightImmediate(const MethodCall&) {
  RestoreRoomLight(0);
}

}  // namespace

const ScriptableMethodScope& CoreScope() {
  // Used by both room entries, and declared before the scope because the scope's initializer
  // copies it.
  static const auto room = Required("room", "Room ID", "Room", "The ID of the room to unlock");
  static const ScriptableMethodScope scope{
      "Core",
      "Contains core engine methods",
      {{.Name = "Start Sequence",
        .MethodId = "StartSequence",
        .Description = "Start another sequence. Set timeout to 0 to run it in the background.",
        .Function = StartSequence,
        .ImmediateFunction = StartSequenceImmediate,
        .Arguments = {Required("sequence_id", "Sequence", "Sequence", "The sequence to hand off to"),
                      Required("foregrounded", "Foregrounded", "boolean",
                               "Tick for foregrounded, leave un-ticked for backgrounded. Default will copy "
                               "current sequence.")}},
       {.Name = "Begin Task Group",
        .MethodId = "BeginTaskGroup",
        .Description = "Begin a task group. Any top-level free tasks will be run.",
        .Function = BeginTaskGroup,
        .ImmediateFunction = BeginTaskGroupImmediate,
        .Arguments = {Required("task_group", "Task Group", "TaskGroup", "The task group to start")},
        .AllowSkipThrough = Always},
       {.Name = "Complete Task",
        .MethodId = "CompleteTask",
        .Description = "Complete a task and play any sequences attached to that task",
        .Function = CompleteTask,
        .Arguments = {Required("task_id", "Task ID", "Task", "The task to complete")}},
       {.Name = "Set Sequence Type",
        .MethodId = "SetSequenceType",
        .Description = "Change the current sequence between being a foregrounded or backgrounded sequence",
        .Function = SetSequenceType,
        .Arguments = {Required("foregrounded", "Foregrounded", "boolean",
                               "Tick for foregrounded, leave un-ticked for backgrounded")}},
       {.Name = "Unlock Room",
        .MethodId = "UnlockRoom",
        .Description = "Unlock the specified room",
        .Function = UnlockRoom,
        .ImmediateFunction = UnlockRoomImmediate,
        .Arguments = {room, Required("disable_auto_lighten", "Disable Auto Lighten", "boolean",
                                     "Disable automatic lightening of the room when it's unlocked")},
        .Effect = MethodEffect::Shows,
        .AllowSkipThrough = Always},
       {.Name = "Set Room Lightness",
        .MethodId = "SetRoomLightness",
        .Description = "Set the current lightness of a room",
        .Function = SetRoomLightness,
        .ImmediateFunction = SetRoomLightnessImmediate,
        .Arguments = {room, Required("lightness", "Lightness", "float", "1 = Fully light, 0 = Fully dark"),
                      Optional("duration", "Tween Duration", "float", "0.5",
                               "Duration of the fade from the current lightness to the selected value")},
        .AllowSkipThrough = Always},
       {.Name = "Start Core Game",
        .MethodId = "StartCoreGame",
        .Description = "Start the core game",
        .Function = StartCoreGame,
        .Arguments = {Optional("levelId", "Level ID", "int", "-1",
                               "The ID of the level to start, blank for next level")}},
       {.Name = "Set Global Variable",
        .MethodId = "SetGlobalVariable",
        .Description = "Set a global variable",
        .ImmediateFunction = SetGlobalVariableImmediate,
        .Arguments = {Required("variable", "Variable Name", "string", "The name of the variable to set"),
                      Required("value", "Variable Value", "string", "The value to set the variable to")},
        .AllowSkipThrough = Always},
       {.Name = "Start Night Mode",
        .MethodId = "StartNight",
        .Description = "Starts the night.",
        .Function = StartNight,
        .ImmediateFunction = StartNightImmediate,
        .Arguments = {Required("equipFlashlight", "Equip Flashlight", "boolean",
                               "If true Voru will equip a flashlight at the start of the night.")
                          .WithDefault("true")},
        .Effect = MethodEffect::Shows},
       {.Name = "End Night Mode",
        .MethodId = "EndNight",
        .Description = "Ends the night.",
        .Function = EndNight,
        .ImmediateFunction = EndNightImmediate}}};
  return scope;
}

}  // namespace Vantorel::Museum
