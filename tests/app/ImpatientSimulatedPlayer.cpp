#include "app/ImpatientSimulatedPlayer.h"

#include "engine/base/Json.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvases.h"
#include "engine/input/Input.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/launch/MetagameCore.h"
#include "ui/VtUserInterface.h"

using namespace Engine;
using namespace Vantorel::Museum;
using namespace Zelbrook::Vtui;

namespace {

constexpr float kShortestFrame = 0.005f, kLongestFrame = 0.3f;
constexpr double kImpatientTapsSeconds = 0.6;
// An activity that starts another one still counts as active until the new one has started. So two activities
// may overlap for this long.
constexpr double kLongestOverlapSeconds = 1.5;
// Ids of the two fingers that tap impatiently. SimulatedPlayer uses lower ids for its normal taps and
// gestures.
constexpr int kFirstImpatientFinger = 10, kSecondImpatientFinger = 11;

// Returns the component that the player is busy with, usually a screen. Returns null if the player is free,
// or busy with a script or a level, because PlayerActivityStack contains no component for these. Tutorials of
// the museum are ignored.
const Component* FindFrontScreen() {
  return dynamic_cast<const Component*>(PlayerActivityStack::Current().BackKeyHandler());
}

ActivityState ReadActivityState() {
  const PlayerActivityStack& stack = PlayerActivityStack::Current();
  ActivityState state{.backKeyHandler = stack.BackKeyHandler(), .frontScreen = FindFrontScreen()};
  for (size_t i = 0; i < ActivityState::kActivityCount; ++i) {
    const auto activity = static_cast<PlayerActivity>(i);
    state.runningCounts[i] = stack.Count(activity);
    state.mayStart[i] = stack.CanBegin(activity);
    if (stack.IsOnTop(activity)) state.currentActivity = activity;
  }
  return state;
}

// Returns the object that a script passes to an action as the argument "object".
const ObjectDefinition& ObjectArgument(const ActionCallDefinition& call, const ActionMetadata& action) {
  const int argumentId = std::ranges::find(action.Arguments, "object", &ArgumentDefinition::Name)->ArgumentId;
  const auto argument = std::ranges::find(call.Arguments, argumentId, &ArgumentValue::ArgumentId);
  return *RenoDatabase::ObjectDefinition(ObjectId(argument->IntValue()));
}

// Returns the furniture whose design the player chooses in this step of a script, or null.
const ObjectDefinition* FurnitureChosenInStep(const SequenceItemId& step) {
  if (step.Type != SequenceItemId::kActionCall) return nullptr;
  const ActionCallDefinition& call = *RenoDatabase::ActionCallDefinition(step.Id);
  const ActionMetadata& action = *RenoDatabase::ActionMetadata(call.ActionId);
  const bool playerChoosesFurniture =
      action.EngineScope == "Object" && action.EngineId == "ShowPlacementChoices";
  return playerChoosesFurniture ? &ObjectArgument(call, action) : nullptr;
}

// Returns the furniture whose design the player chooses during the task's script.
std::vector<const ObjectDefinition*> FurnitureChosenInTask(TaskId taskId) {
  std::vector<const ObjectDefinition*> furniture;
  const auto* script = RenoDatabase::SequenceDefinition(RenoDatabase::TaskDefinition(taskId)->SequenceId);
  if (!script) return furniture;
  for (const SequenceItemId& step : script->ChildSequenceItemIds) {
    if (const ObjectDefinition* object = FurnitureChosenInStep(step)) furniture.push_back(object);
  }
  return furniture;
}

// Returns whether the object's current design is one that the player can choose, and the save contains a
// design for the object.
bool IsChosenDesignSaved(const ObjectDefinition& object) {
  const PlacementDefinition* design = object.TryGetPlacementByIndex(object.CurrentPlacementIndex);
  const auto& savedDesigns = Progression::Current().ObjectActivePlacements;
  return design && design->Selectable && savedDesigns.contains(object.ObjectId);
}

// Returns whether the button belongs to a panel that should be hidden now, because the player is using
// another screen or watching the story. `frontScreen` is this other screen, or null during the story.
bool IsOnCoveredPanel(const Button& button, const Component* frontScreen) {
  const auto* panel = button.Self().GetInParents<UiElementInstance>();
  if (!panel || panel == frontScreen || !panel->Element()) return false;
  return panel->Element()->IsUiDistraction && !panel->Element()->StaysBesideScreens;
}

}  // namespace

ImpatientSimulatedPlayer::ImpatientSimulatedPlayer(Application& application,
                                                   std::filesystem::path pictureFolder, uint32_t seed)
    : SimulatedPlayer(application, std::move(pictureFolder)), application_(application), random_(seed) {}

bool ImpatientSimulatedPlayer::IsTappingImpatiently() const {
  return application_.GetWorld().clock.realNow < tapsImpatientlyUntil_;
}

void ImpatientSimulatedPlayer::Frame() {
  application_.SetFixedStep(RandomFrameSeconds());
  if (IsTappingImpatiently() && random_.Below(3) == 0) TapImpatiently();
  SimulatedPlayer::Frame();
  BecomeImpatientAfterTap();
  RecordCurrentActivity();
  FailIfActivityInterruptsAnother();
  FailIfMuseumButtonsShowDuringStory();
  if (IsTappingImpatiently()) FailIfCoveredButtonTakesTaps();
  FailIfTaskLeftFurnitureUnchanged();
}

// Most frames are short, but some are as long as on a busy machine.
float ImpatientSimulatedPlayer::RandomFrameSeconds() {
  const float mostlySmallFraction = std::pow(random_.Fraction(), 2.f);
  return Mix(kShortestFrame, kLongestFrame, mostlySmallFraction);
}

void ImpatientSimulatedPlayer::BecomeImpatientAfterTap() {
  for (const Pointer& finger : application_.GetWorld().Get<Input>().Pointers()) {
    const bool isImpatientTap = finger.id >= kFirstImpatientFinger;
    if (!finger.wentDown || isImpatientTap) continue;
    lastTapPosition_ = finger.position;
    tapsImpatientlyUntil_ = application_.GetWorld().clock.realNow + kImpatientTapsSeconds;
  }
}

void ImpatientSimulatedPlayer::TapImpatiently() {
  Input& input = application_.GetWorld().Get<Input>();
  const Vec2 screenSize = application_.GetWorld().Get<Canvases>().ScreenSize();
  const int roll = random_.Below(10);
  const bool pressesBackKey = roll < 3, usesTwoFingers = roll < 6;
  if (pressesBackKey) {
    input.PressKey(Key::Back);
    input.ReleaseKey(Key::Back);
    return;
  }
  const Vec2 oppositePoint = screenSize - lastTapPosition_;
  input.Press(lastTapPosition_, kFirstImpatientFinger);
  if (usesTwoFingers) input.Press(oppositePoint, kSecondImpatientFinger);
  input.Release(lastTapPosition_, kFirstImpatientFinger);
  if (usesTwoFingers) input.Release(oppositePoint, kSecondImpatientFinger);
}

// Returns whether a new activity has started while the previous one still runs.
static bool HasInterruptionBegun(const ActivityState& before, const ActivityState& now) {
  if (!now.currentActivity || !before.currentActivity) return false;
  const auto newActivity = *now.currentActivity, oldActivity = *before.currentActivity;
  const bool hasNewStarted = now.RunningCount(newActivity) > before.RunningCount(newActivity);
  const bool isOldStillRunning = now.RunningCount(oldActivity) >= before.RunningCount(oldActivity);
  return hasNewStarted && isOldStillRunning;
}

// Returns whether an activity has started on top of another one that it may not interrupt.
static bool HasForbiddenInterruptionBegun(const ActivityState& before, const ActivityState& now) {
  if (!HasInterruptionBegun(before, now)) return false;
  // An activity without a screen, such as a script, may start another script or open a screen of its own.
  const bool isNextStepOfActivity = !before.frontScreen && now.currentActivity == before.currentActivity;
  const bool isAllowed = before.MayStart(*now.currentActivity) || isNextStepOfActivity;
  return !isAllowed;
}

void ImpatientSimulatedPlayer::RecordCurrentActivity() {
  const ActivityState now = ReadActivityState();
  const bool isSameActivity = now.currentActivity == latestState_.currentActivity;
  const bool isSameScreenOrScript = now.backKeyHandler == latestState_.backKeyHandler;
  if (!isSameActivity || !isSameScreenOrScript)
    tapsImpatientlyUntil_ = application_.GetWorld().clock.realNow + kImpatientTapsSeconds;
  if (HasForbiddenInterruptionBegun(latestState_, now)) RecordInterruptionBy(*now.currentActivity);
  isStoryGoingOn_ = isSameActivity && now.currentActivity == Activity::Story;
  latestState_ = now;
}

void ImpatientSimulatedPlayer::RecordInterruptionBy(Activity newActivity) {
  const Activity interrupted = *latestState_.currentActivity;
  const bool interruptsItself = newActivity == interrupted;
  interruption_ = {.newActivity = newActivity,
                   .interrupted = interrupted,
                   .startTime = application_.GetWorld().clock.realNow,
                   .runningCountWhenOver = interruptsItself ? latestState_.RunningCount(interrupted) : 0};
}

bool ImpatientSimulatedPlayer::HasForbiddenInterruptionEnded() const {
  const bool hasNewActivityEnded = latestState_.currentActivity != interruption_->newActivity;
  const bool hasInterruptedActivityEnded =
      latestState_.RunningCount(interruption_->interrupted) <= interruption_->runningCountWhenOver;
  return hasNewActivityEnded || hasInterruptedActivityEnded;
}

// Fails if a forbidden interruption lasts for longer than kLongestOverlapSeconds.
void ImpatientSimulatedPlayer::FailIfActivityInterruptsAnother() {
  if (!interruption_) return;
  if (HasForbiddenInterruptionEnded()) return interruption_.reset();
  const bool lastsTooLong =
      application_.GetWorld().clock.realNow > interruption_->startTime + kLongestOverlapSeconds;
  if (!lastsTooLong) return;
  const Component* screen = latestState_.frontScreen;
  Fail(fmt::format("{} has come in front of {}: {}", EnumText(interruption_->newActivity),
                   EnumText(interruption_->interrupted), screen ? screen->Self().Path() : "no screen"));
}

void ImpatientSimulatedPlayer::FailIfMuseumButtonsShowDuringStory() {
  VtUserInterface* ui = VtUserInterface::Instance();
  if (!ui || !isStoryGoingOn_) return;
  for (const UiElementInstance* panel : ui->CurrentlyOpen()) {
    if (panel->Element()->IsUiDistraction && panel->IsOpen())
      Fail(panel->Element()->Address() + " is shown under the story");
  }
}

bool ImpatientSimulatedPlayer::AreMuseumButtonsCovered() const {
  const Component* frontScreen = latestState_.frontScreen;
  const auto* museumScreen = dynamic_cast<const UiElementInstance*>(frontScreen);
  const bool isScreenClosing = museumScreen && !museumScreen->IsOpen();  // a closing screen lets taps through
  return (frontScreen || isStoryGoingOn_) && !isScreenClosing;
}

// Fails if one of the museum's usual buttons can be tapped although a screen covers it or the story is
// playing. Panels that remain usable beside other screens, such as the display of coins, aren't checked.
void ImpatientSimulatedPlayer::FailIfCoveredButtonTakesTaps() {
  if (!AreMuseumButtonsCovered()) return;
  const Component* frontScreen = latestState_.frontScreen;
  std::vector<Button*> buttons;
  application_.GetWorld().Root().GetAllInChildren(buttons);
  for (const Button* button : buttons) {
    const bool takesTaps = button->IsActiveAndEnabled() && CanBeTapped(&button->Self());
    if (takesTaps && IsOnCoveredPanel(*button, frontScreen)) {
      const std::string nameOfCover = frontScreen ? frontScreen->Self().Path() : "the story";
      Fail(fmt::format("{} takes the tap, but {} is in front", button->Self().Path(), nameOfCover));
    }
  }
}

void ImpatientSimulatedPlayer::FailIfTaskLeftFurnitureUnchanged() {
  const bool isMuseumLoaded = MetagameCore::Current() && MetagameCore::Current()->Completed;
  if (!isMuseumLoaded || TaskManager::CompletedTaskCount() == std::ssize(checkedTasks_)) return;
  const std::vector<TaskId> completedTasks = TaskManager::GetCompletedTaskIds();
  const std::vector<TaskId> previouslyChecked = std::exchange(checkedTasks_, completedTasks);
  for (const TaskId task : completedTasks) {
    if (std::ranges::find(previouslyChecked, task) != previouslyChecked.end()) continue;
    for (const ObjectDefinition* object : FurnitureChosenInTask(task)) {
      if (!IsChosenDesignSaved(*object))
        Fail(fmt::format("\"{}\" has left {} as it was", RenoDatabase::TaskDefinition(task)->Name,
                         object->Name));
    }
  }
}
