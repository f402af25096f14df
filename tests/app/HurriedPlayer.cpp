#include "app/HurriedPlayer.h"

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
// Code that starts another feature keeps its own turn until the new feature has taken one. So both may have a
// turn for this long.
constexpr double kHandOverSeconds = 1.5;
constexpr int kFinger = 10, kOtherFinger = 11;  // ids that SimulatedPlayer doesn't use for its finger

// Returns the furniture whose look the player chooses during the task's script.
std::vector<const ObjectDefinition*> FurnitureChosenIn(TaskId taskId) {
  std::vector<const ObjectDefinition*> chosen;
  const auto* script = RenoDatabase::SequenceDefinition(RenoDatabase::TaskDefinition(taskId)->SequenceId);
  if (!script) return chosen;
  for (const SequenceItemId& item : script->ChildSequenceItemIds) {
    if (item.Type != SequenceItemId::kActionCall) continue;
    const ActionCallDefinition& call = *RenoDatabase::ActionCallDefinition(item.Id);
    const ActionMetadata& action = *RenoDatabase::ActionMetadata(call.ActionId);
    if (action.EngineScope != "Object" || action.EngineId != "ShowPlacementChoices") continue;
    const int object = std::ranges::find(action.Arguments, "object", &ArgumentDefinition::Name)->ArgumentId;
    const auto value = std::ranges::find(call.Arguments, object, &ArgumentValue::ArgumentId);
    chosen.push_back(RenoDatabase::ObjectDefinition(ObjectId(value->IntValue())));
  }
  return chosen;
}

}  // namespace

HurriedPlayer::HurriedPlayer(Application& application, std::filesystem::path pictureFolder, uint32_t seed)
    : SimulatedPlayer(application, std::move(pictureFolder)), application_(application), random_(seed) {}

// Frame times are random: most frames are short, but some are as long as on a busy machine.
void HurriedPlayer::Frame() {
  application_.SetFixedStep(Mix(kShortestFrame, kLongestFrame, std::pow(random_.Fraction(), 2.f)));
  if (application_.GetWorld().clock.realNow < restlessUntil_ && random_.Below(3) == 0) TapRestlessly();
  SimulatedPlayer::Frame();
  for (const Pointer& finger : application_.GetWorld().Get<Input>().Pointers()) {
    if (!finger.wentDown || finger.id >= kFinger) continue;
    lastTap_ = finger.position;
    restlessUntil_ = application_.GetWorld().clock.realNow + kRestlessSeconds;
  }
  CheckTurns();
  CheckMuseumButtons();
  if (application_.GetWorld().clock.realNow < restlessUntil_) CheckTaps();
  CheckTasks();
}

void HurriedPlayer::TapRestlessly() {
  Input& input = application_.GetWorld().Get<Input>();
  const Vec2 screen = application_.GetWorld().Get<Canvases>().ScreenSize();
  const int roll = random_.Below(10);
  if (roll < 3) {
    input.PressKey(Key::Back);
    input.ReleaseKey(Key::Back);
    return;
  }
  input.Press(lastTap_, kFinger);
  if (roll < 6) input.Press(screen - lastTap_, kOtherFinger);
  input.Release(lastTap_, kFinger);
  if (roll < 6) input.Release(screen - lastTap_, kOtherFinger);
}

HurriedPlayer::TurnState HurriedPlayer::ReadTurns() {
  const AttentionTurns& turns = AttentionTurns::Current();
  TurnState now{.holder = turns.BackKeyHandler()};
  now.isScreen = dynamic_cast<const Component*>(now.holder) != nullptr;
  for (size_t i = 0; i < now.counts.size(); ++i) {
    const auto reason = static_cast<AttentionReason>(i);
    now.counts[i] = turns.CountTurns(reason);
    now.isAllowed[i] = turns.CanTakeTurn(reason);
    if (turns.IsReasonOfNewestTurn(reason)) now.front = reason;
  }
  return now;
}

// A turn is the right to occupy the player. Fails if a feature takes a turn that it may not take on top of
// the current one, and both keep their turns for longer than kHandOverSeconds.
void HurriedPlayer::CheckTurns() {
  const double time = application_.GetWorld().clock.realNow;
  const TurnState now = ReadTurns();
  const auto count = [](const TurnState& state, AttentionReason reason) {
    return state.counts[static_cast<size_t>(reason)];
  };
  if (now.holder != before_.holder || now.front != before_.front) restlessUntil_ = time + kRestlessSeconds;
  // A feature may take a second turn on top of its own: the scripts of a task do so, and a screen may take
  // over the turn from the code that opened it.
  const bool isSame = now.front == before_.front, isHandedOn = isSame && !before_.isScreen;
  if (now.front && before_.front && !isHandedOn && count(now, *now.front) > count(before_, *now.front) &&
      count(now, *before_.front) >= count(before_, *before_.front) &&
      !before_.isAllowed[static_cast<size_t>(*now.front)]) {
    intrusion_ = {*now.front, *before_.front};
    intrudedSince_ = time;
    hostTurnsAfterIntrusion_ = isSame ? count(before_, *now.front) : 0;
  }
  isStoryGoingOn_ = isSame && now.front == AttentionReason::Story;
  before_ = now;
  if (!intrusion_) return;
  const auto [guest, host] = *intrusion_;
  if (now.front != guest || count(now, host) <= hostTurnsAfterIntrusion_) {
    intrusion_.reset();
  } else if (time > intrudedSince_ + kHandOverSeconds) {
    const auto* holder = dynamic_cast<const Component*>(now.holder);
    Fail(fmt::format("{} has come in front of {}: {}", EnumText(guest), EnumText(host),
                     holder ? holder->Self().Path() : "no screen"));
  }
}

void HurriedPlayer::CheckMuseumButtons() {
  VtUserInterface* ui = VtUserInterface::Instance();
  if (!ui || !isStoryGoingOn_) return;
  for (const UiElementInstance* panel : ui->CurrentlyOpen()) {
    if (panel->Element()->IsUiDistraction && panel->IsOpen())
      Fail(panel->Element()->Address() + " is shown under the story");
  }
}

// Fails if a button of the museum's screens can be tapped although another screen or the story has the turn.
// Elements that stay beside screens, such as the display of coins, are allowed.
void HurriedPlayer::CheckTaps() {
  const auto* front = dynamic_cast<const Component*>(before_.holder);
  const auto* screen = dynamic_cast<const UiElementInstance*>(front);
  // A screen that is closing lets taps through.
  if (screen ? !screen->IsOpen() : !front && !isStoryGoingOn_) return;
  std::vector<Button*> buttons;
  application_.GetWorld().Root().GetAllInChildren(buttons);
  for (const Button* button : buttons) {
    if (!button->IsActiveAndEnabled() || !CanBeTapped(&button->Self())) continue;
    const auto* owner = button->Self().GetInParents<UiElementInstance>();
    if (!owner || owner == front || !owner->Element()) continue;
    if (owner->Element()->IsUiDistraction && !owner->Element()->StaysBesideScreens)
      Fail(fmt::format("{} takes the tap, but {} is in front", button->Self().Path(),
                       front ? front->Self().Path() : "the story"));
  }
}

void HurriedPlayer::CheckTasks() {
  if (!MetagameCore::Current() || !MetagameCore::Current()->Completed ||
      TaskManager::CompletedTaskCount() == std::ssize(tasksDone_))
    return;
  const std::vector<TaskId> known = std::exchange(tasksDone_, TaskManager::GetCompletedTaskIds());
  for (const TaskId task : tasksDone_) {
    if (std::ranges::find(known, task) != known.end()) continue;
    for (const ObjectDefinition* object : FurnitureChosenIn(task)) {
      const PlacementDefinition* look = object->PlacementAt(object->CurrentPlacementIndex);
      if (!look || !look->Selectable ||
          !Progression::Current().ObjectActivePlacements.contains(object->ObjectId))
        Fail(fmt::format("\"{}\" has left {} as it was", RenoDatabase::TaskDefinition(task)->Name,
                         object->Name));
    }
  }
}
