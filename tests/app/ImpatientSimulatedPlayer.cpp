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
constexpr double kRestlessSeconds = 0.6;
// A feature that starts another one still counts as active until the new one has started. So two features may
// overlap for this long.
constexpr double kLongestOverlapSeconds = 1.5;
// Ids that SimulatedPlayer doesn't use for its finger.
constexpr int kFirstRestlessFinger = 10, kSecondRestlessFinger = 11;

ActiveFeatures ReadActiveFeatures() {
  const AttentionTurns& featuresThatOccupyPlayer = AttentionTurns::Current();
  ActiveFeatures state{.backKeyHandler = featuresThatOccupyPlayer.BackKeyHandler()};
  state.isScreenOpen = state.FrontScreen() != nullptr;
  for (size_t i = 0; i < ActiveFeatures::kFeatures; ++i) {
    const auto feature = static_cast<ActiveFeatures::Feature>(i);
    state.openScreensAndRunningScripts[i] = featuresThatOccupyPlayer.CountTurns(feature);
    state.mayStart[i] = featuresThatOccupyPlayer.CanTakeTurn(feature);
    const bool isInFront = featuresThatOccupyPlayer.IsReasonOfNewestTurn(feature);
    if (isInFront) state.activeFeature = feature;
  }
  return state;
}

// Returns the object that a method call of a script names in its argument "object".
const ObjectDefinition* FindObjectArgument(const ActionCallDefinition& call, const ActionMetadata& method) {
  const int argumentId = std::ranges::find(method.Arguments, "object", &ArgumentDefinition::Name)->ArgumentId;
  const auto argument = std::ranges::find(call.Arguments, argumentId, &ArgumentValue::ArgumentId);
  return RenoDatabase::ObjectDefinition(ObjectId(argument->IntValue()));
}

// Returns the furniture whose look the player chooses during the task's script.
std::vector<const ObjectDefinition*> FurnitureChosenIn(TaskId taskId) {
  std::vector<const ObjectDefinition*> chosen;
  const auto* script = RenoDatabase::SequenceDefinition(RenoDatabase::TaskDefinition(taskId)->SequenceId);
  if (!script) return chosen;
  for (const SequenceItemId& item : script->ChildSequenceItemIds) {
    if (item.Type != SequenceItemId::kActionCall) continue;
    const ActionCallDefinition& call = *RenoDatabase::ActionCallDefinition(item.Id);
    const ActionMetadata& method = *RenoDatabase::ActionMetadata(call.ActionId);
    const bool playerChoosesFurniture =
        method.EngineScope == "Object" && method.EngineId == "ShowPlacementChoices";
    if (playerChoosesFurniture) chosen.push_back(FindObjectArgument(call, method));
  }
  return chosen;
}

// Returns whether the object has a look that the player can choose, and the save contains this look.
bool IsChosenLookSaved(const ObjectDefinition& object) {
  const PlacementDefinition* look = object.PlacementAt(object.CurrentPlacementIndex);
  const auto& savedLooks = Progression::Current().ObjectActivePlacements;
  return look && look->Selectable && savedLooks.contains(object.ObjectId);
}

// Returns whether a panel is hidden while another screen is open.
bool IsHiddenBehindScreens(const UiElement& panel) {
  return panel.IsUiDistraction && !panel.StaysBesideScreens;
}

}  // namespace

ImpatientSimulatedPlayer::ImpatientSimulatedPlayer(Application& application,
                                                   std::filesystem::path pictureFolder, uint32_t seed)
    : SimulatedPlayer(application, std::move(pictureFolder)), application_(application), random_(seed) {}

// Frame times are random: most frames are short, but some are as long as on a busy machine.
void ImpatientSimulatedPlayer::Frame() {
  application_.SetFixedStep(Mix(kShortestFrame, kLongestFrame, std::pow(random_.Fraction(), 2.f)));
  if (application_.GetWorld().clock.realNow < tapsRestlesslyUntil_ && random_.Below(3) == 0) TapRestlessly();
  SimulatedPlayer::Frame();
  for (const Pointer& finger : application_.GetWorld().Get<Input>().Pointers()) {
    const bool isRestlessTap = finger.id >= kFirstRestlessFinger;
    if (!finger.wentDown || isRestlessTap) continue;
    lastTap_ = finger.position;
    tapsRestlesslyUntil_ = application_.GetWorld().clock.realNow + kRestlessSeconds;
  }
  UpdateActiveFeatures();
  FailIfFeatureInterruptsAnother();
  FailIfMuseumButtonsShowDuringStory();
  if (application_.GetWorld().clock.realNow < tapsRestlesslyUntil_) FailIfCoveredButtonTakesTaps();
  FailIfTaskLeftFurnitureUnchanged();
}

void ImpatientSimulatedPlayer::TapRestlessly() {
  Input& input = application_.GetWorld().Get<Input>();
  const Vec2 screenSize = application_.GetWorld().Get<Canvases>().ScreenSize();
  const int roll = random_.Below(10);
  if (roll < 3) {
    input.PressKey(Key::Back);
    input.ReleaseKey(Key::Back);
    return;
  }
  const bool usesTwoFingers = roll < 6;
  input.Press(lastTap_, kFirstRestlessFinger);
  if (usesTwoFingers) input.Press(screenSize - lastTap_, kSecondRestlessFinger);
  input.Release(lastTap_, kFirstRestlessFinger);
  if (usesTwoFingers) input.Release(screenSize - lastTap_, kSecondRestlessFinger);
}

// Returns whether a feature has started on top of another one that it may not interrupt.
bool ImpatientSimulatedPlayer::HasFeatureInterruptedAnother(const ActiveFeatures& now) const {
  if (!now.activeFeature || !latestState_.activeFeature) return false;
  const Feature newFeature = *now.activeFeature, oldFeature = *latestState_.activeFeature;
  // A feature may take a second turn: the scripts of a task do so, and a screen may take over the turn from
  // the code that opened it.
  const bool isNextStepOfSameFeature = newFeature == oldFeature && !latestState_.isScreenOpen;
  const bool hasNewFeatureStarted =
      now.CountOpenScreensAndScripts(newFeature) > latestState_.CountOpenScreensAndScripts(newFeature);
  const bool hasOldFeatureEnded =
      now.CountOpenScreensAndScripts(oldFeature) < latestState_.CountOpenScreensAndScripts(oldFeature);
  const bool isInterruption = hasNewFeatureStarted && !hasOldFeatureEnded && !isNextStepOfSameFeature;
  const bool isInterruptionAllowed = latestState_.MayStart(newFeature);
  return isInterruption && !isInterruptionAllowed;
}

ImpatientSimulatedPlayer::Interruption ImpatientSimulatedPlayer::DescribeNewInterruption(
    const ActiveFeatures& now) const {
  const Feature intruder = *now.activeFeature, interrupted = *latestState_.activeFeature;
  const bool interruptsItself = intruder == interrupted;
  return {.intruder = intruder,
          .interrupted = interrupted,
          .startTime = application_.GetWorld().clock.realNow,
          .countAfterInterruptedFeature =
              interruptsItself ? latestState_.CountOpenScreensAndScripts(intruder) : 0};
}

void ImpatientSimulatedPlayer::UpdateActiveFeatures() {
  const double time = application_.GetWorld().clock.realNow;
  const ActiveFeatures now = ReadActiveFeatures();
  const bool isSameFeature = now.activeFeature == latestState_.activeFeature;
  const bool isSameScreen = now.backKeyHandler == latestState_.backKeyHandler;
  if (!isSameFeature || !isSameScreen) tapsRestlesslyUntil_ = time + kRestlessSeconds;
  if (HasFeatureInterruptedAnother(now)) interruption_ = DescribeNewInterruption(now);
  isStoryGoingOn_ = isSameFeature && now.activeFeature == Feature::Story;
  latestState_ = now;
}

bool ImpatientSimulatedPlayer::IsFeatureInterruptionOver() const {
  const bool hasIntruderEnded = latestState_.activeFeature != interruption_->intruder;
  const bool hasInterruptedFeatureEnded =
      latestState_.CountOpenScreensAndScripts(interruption_->interrupted) <=
      interruption_->countAfterInterruptedFeature;
  return hasIntruderEnded || hasInterruptedFeatureEnded;
}

// Fails if a forbidden interruption lasts for longer than kLongestOverlapSeconds.
void ImpatientSimulatedPlayer::FailIfFeatureInterruptsAnother() {
  if (!interruption_) return;
  if (IsFeatureInterruptionOver()) return interruption_.reset();
  const bool lastsTooLong =
      application_.GetWorld().clock.realNow > interruption_->startTime + kLongestOverlapSeconds;
  if (!lastsTooLong) return;
  const Component* screen = latestState_.FrontScreen();
  Fail(fmt::format("{} has come in front of {}: {}", EnumText(interruption_->intruder),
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

// Fails if a button of the museum's screens can be tapped although another screen covers it or the story is
// playing. Elements that stay beside screens, such as the display of coins, are allowed.
void ImpatientSimulatedPlayer::FailIfCoveredButtonTakesTaps() {
  const Component* frontScreen = latestState_.FrontScreen();
  const auto* museumScreen = dynamic_cast<const UiElementInstance*>(frontScreen);
  const bool isScreenClosing = museumScreen && !museumScreen->IsOpen();  // then it lets taps through
  const bool isPlayerFree = !frontScreen && !isStoryGoingOn_;
  if (isScreenClosing || isPlayerFree) return;
  std::vector<Button*> buttons;
  application_.GetWorld().Root().GetAllInChildren(buttons);
  for (const Button* button : buttons) {
    if (!button->IsActiveAndEnabled() || !CanBeTapped(&button->Self())) continue;
    const auto* panelOfButton = button->Self().GetInParents<UiElementInstance>();
    if (!panelOfButton || panelOfButton == frontScreen || !panelOfButton->Element()) continue;
    if (IsHiddenBehindScreens(*panelOfButton->Element()))
      Fail(fmt::format("{} takes the tap, but {} is in front", button->Self().Path(),
                       frontScreen ? frontScreen->Self().Path() : "the story"));
  }
}

void ImpatientSimulatedPlayer::FailIfTaskLeftFurnitureUnchanged() {
  const bool isMuseumLoaded = MetagameCore::Current() && MetagameCore::Current()->Completed;
  if (!isMuseumLoaded || TaskManager::CompletedTaskCount() == std::ssize(tasksDone_)) return;
  const std::vector<TaskId> known = std::exchange(tasksDone_, TaskManager::GetCompletedTaskIds());
  for (const TaskId task : tasksDone_) {
    if (std::ranges::find(known, task) != known.end()) continue;
    for (const ObjectDefinition* object : FurnitureChosenIn(task)) {
      if (!IsChosenLookSaved(*object))
        Fail(fmt::format("\"{}\" has left {} as it was", RenoDatabase::TaskDefinition(task)->Name,
                         object->Name));
    }
  }
}
