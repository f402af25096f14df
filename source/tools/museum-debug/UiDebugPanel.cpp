/*
 * Builds the rows of the museum's debug panel and connects them to the game. HandleIntent()
 * destroys the earlier rows and adds all sections anew; each row comes from ListInstantiate(),
 * which records it for the next rebuild. A choice in a drop-down list goes through
 * HandleTaskSelected() to Confirm(), which waits for a dialog's answer and then either acts or
 * puts the list back to its prompt. The buttons for recent tasks start the same jump without this
 * question.
 */
#include "tools/museum-debug/UiDebugPanel.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/NeededPacks.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/launch/MetagameCore.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/world/camera/CameraShake.h"
#include "museum/world/streaming/ZoneSpritesheetStreamer.h"
#include "utils/CoroutineDirector.h"

namespace Tools::Ui_Elements {

using namespace Engine;
using namespace Vantorel::Museum;
using namespace Zelbrook::Vtui;
using Vantorel::RenovationGame::RenovationGameApi;
using Zelbrook::Utils::Boxed;
using Zelbrook::Utils::CoroutineDirector;

namespace {

// Matches StoryChoices.cpp, where Add() puts the prompt first in each list.
constexpr int kPromptIndex = 0;

void PlayLevel() {
  // Without a MetagameCore the popup opens whatever the settings say, and they aren't even read.
  if (!MetagameCore::Current() || MetagameSettings::Current().EnablePreLevelUiDialog) {
    Screens::Open(Screens::Find("LevelStartPopup"));
  } else {
    RenovationGameApi::Gameplay().RequestGameplayLevel(BalanceManager::GetBalance(BalanceManager::kLevel));
  }
}

void RunChatter(ChatterId chatterId) {
  const Ref checker(ChatterChecker::Current());
  // Running chatters must be ended before the new one starts, or it would be ended along with
  // them.
  checker->EndAllChatters();
  checker->ResumeChatters();
  checker->ExecuteChatter(chatterId, /*mayRepeatAtOnce=*/true);
}

// Jumps to a task of the story. This also completes all tasks before it, which needs pictures from the asset
// packs. So missing asset packs are downloaded first.
Routine JumpTo(TaskId taskId) {
  // The groups are downloaded one after another, and the progress is reset only after the last.
  // taskId is a copy because the coroutine goes on after its caller has returned.
  for (const AssetBundleGroup& group : MetagameSettings::Current().AssetBundlesGroups)
    co_await DownloadMissingPacks(group.GetBundleNames());
  TaskManager::ResetAllAndFastForwardToTask(taskId);
}

}  // namespace

void UiDebugPanel::HandleIntent(const UiIntentRef&) {
  // std::exchange() leaves the list empty before new rows are added, so the next call doesn't meet
  // rows that are already destroyed.
  for (const auto& row : std::exchange(listItems_, {})) row->Destroy();
  AddRowsForSettings();
  AddRowsForBalances();
  AddRowsForTasks();
  AddRowsForChatter();
  AddRowsForMiscellaneousTools();
}

void UiDebugPanel::AddRowsForSettings() {
  AddHeading("General");
  ListInstantiate(GameSpeedControllerPrefab, "Game speed");
  AddCheckbox("Skip all character dialogue", GlobalVariables::DebugSkipAllDialogue(),
              [](bool on) { GlobalVariables::DebugSkipAllDialogue() = on; });
  AddHeading("Audio");
  AddCheckbox("Music", RenovationGameApi::Metagame().AudioSettings.MusicEnabled);
  AddCheckbox("Sound Effects", RenovationGameApi::Metagame().AudioSettings.SoundEffectsEnabled);
}

void UiDebugPanel::AddRowsForBalances() {
  AddHeading("Balances/Progression");
  for (const auto& currency : BalanceManager::Currencies()) {
    Node& row = ListInstantiate(BalanceFieldControllerPrefab, currency->Id());
    row.Get<UiDebugBalanceFieldController>()->SetCurrency(currency);
  }
}

void UiDebugPanel::AddRowsForTasks() {
  const auto recent = LatestFourTasksReached();
  if (!recent.empty()) AddHeading("Rerun recent tasks:");
  // The button keeps a copy of the id, because recent is gone by the time of a click.
  for (const TaskDefinition& task : recent)
    AddButton(task.Name, [id = task.TaskId] { CoroutineDirector::StartCoroutine(JumpTo(id)); });
  AddHeading("Jump to Task");
  AddDropDowns(MakeTaskDropDownForEachRoom());
}

void UiDebugPanel::AddRowsForChatter() {
  AddHeading("Chatter");
  const auto* checker = ChatterChecker::Current();
  // Without a checker this list is empty, so each chatter is shown as unavailable.
  const auto available = checker ? checker->AvailableChatter() : std::vector<ChatterId>{};
  AddHeading(available.empty() ? "    (None available currently)"
                               : fmt::format("    Currently available ({}):", available.size()));
  AddDropDowns(MakeChatterDropDownForEachRoom(available));

  std::vector<ChatterId> unavailable = RenoDatabase::AllChatterDefinitionKeys();
  // Keeps a chatter from appearing in both groups: of the keys 1, 2, 3, 4 with 2 and 4 available,
  // 1 and 3 remain.
  for (const ChatterId id : available) std::erase(unavailable, id);
  if (!unavailable.empty()) AddHeading(fmt::format("    Currently unavailable ({}):", unavailable.size()));
  AddDropDowns(MakeChatterDropDownForEachRoom(unavailable));
}

void UiDebugPanel::AddRowsForMiscellaneousTools() {
  AddHeading("Miscellaneous Tools");
  AddButton("Delete Saved Game", Progression::DeleteLocalSave);
  AddButton("Play core gameplay level", [this] {
    Close();
    PlayLevel();
  });
  AddButton("Try the looks of furniture", [this] {
    Close();
    Screens::Open(Screens::Find("ObjectTestingBottomBar"));
  });
  AddButton("Let the whole cast walk", [this] {
    Close();
    ScriptContext::Characters().CharacterTestDemo();
  });
  AddButton("Shake the camera", [this] {
    Close();
    ScriptContext::CameraMovement().Self().GetInChildren<CameraShake>()->TestShake(1, 1);
  });
  // Raises the general low-memory event, so other subscribers of LowMemory react as well.
  const auto unloadAndReloadSpritesheets = [] { World::Current().LowMemory.Raise(); };
  AddButton("Trigger Spritesheet streaming", unloadAndReloadSpritesheets);
  AddButton("Disable Spritesheet streaming", [] {
    if (auto* streamer = ZoneSpritesheetStreamer::Instance()) streamer->TurnOff();
  });
  AddButton("Open Ads Debug Panel", [] { RenovationGameApi::Services().OpenDebugPanel(); });
}

Node& UiDebugPanel::ListInstantiate(const Prefab& rowTemplate, const std::string& name) {
  Node& row = rowTemplate->Copy(*ItemContainer);
  row.name = name;
  // A row that isn't recorded here would survive the next HandleIntent() and then appear beside
  // its successor.
  listItems_.emplace_back(row);
  return row;
}

void UiDebugPanel::AddHeading(const std::string& text) {
  ListInstantiate(SectionLabelPrefab, "Heading").GetInChildren<Text>()->SetPlainText(text);
}

void UiDebugPanel::AddButton(const std::string& text, std::function<void()> action) {
  Node& row = ListInstantiate(ButtonPrefab, text);
  row.GetInChildren<Text>()->SetPlainText(text);
  row.Get<Button>()->onClick.Subscribe(*this, std::move(action));
}

Switch& UiDebugPanel::AddCheckbox(const std::string& text, bool on, std::function<void(bool)> onChange) {
  Node& row = ListInstantiate(CheckboxPrefab, text);
  row.GetInChildren<Text>()->SetPlainText(text);
  Switch& box = *row.Get<Switch>();
  // Showing the initial state must not count as a click, so no event is raised.
  box.SetWithoutEvent(on);
  box.onChange.Subscribe(box, std::move(onChange));
  return box;
}

// Keeps the box and the value equal in both directions: a click writes the value, and a change
// made elsewhere updates the box. SetWithoutEvent() breaks the circle, since the update would
// otherwise write the value again. The value must outlive the row, because the lambda holds a
// reference to it.
void UiDebugPanel::AddCheckbox(const std::string& text, Boxed<bool>& value) {
  Switch& box = AddCheckbox(text, value.Value(), [&value](bool on) { value.SetValue(on); });
  // The subscriber is the box and not the panel, because the lambda refers to the box, which goes
  // away with its row at the next rebuild.
  value.Changed.Subscribe(box, [&box](const Boxed<bool>& cell, bool) { box.SetWithoutEvent(cell.Value()); });
}

void UiDebugPanel::AddDropDowns(const std::vector<RoomDropDown>& rooms) {
  for (const auto& [room, options] : rooms) {
    Selector& row = *ListInstantiate(TaskSelectorControllerPrefab, room).Get<Selector>();
    // Only the panel is bound here. The row itself supplies the chosen option and a reference to
    // itself.
    row.Setup(room, options, std::bind_front(&UiDebugPanel::HandleTaskSelected, this));
  }
}

void UiDebugPanel::HandleTaskSelected(const Selector::Option& option, Selector& row) {
  // Given a pointer, any_cast returns null for another type instead of throwing, so the type of
  // the data selects the branch. The prompt has no data and ends in the last one.
  if (const auto* task = std::any_cast<TaskDefinition>(&option.data)) {
    AskWhetherToJumpToTask(*task, row);
  } else if (const auto* chatter = std::any_cast<ChatterDefinition>(&option.data)) {
    AskWhetherToStartChatter(*chatter, row);
  } else {
    row.SelectIndex(kPromptIndex);
  }
}

void UiDebugPanel::AskWhetherToJumpToTask(const TaskDefinition& task, Selector& row) {
  // The lambda copies the id, since the answer comes later, when the task record of this entry may
  // be gone.
  Confirm(row, "Jump to task?",
          "Are you sure you want to clear your progress and jump to the task '" + task.Name + "'?",
          "Run Task", [id = task.TaskId] { CoroutineDirector::StartCoroutine(JumpTo(id)); });
}

void UiDebugPanel::AskWhetherToStartChatter(const ChatterDefinition& chatter, Selector& row) {
  // The panel may be destroyed while the dialog is open, so it is held as a Ref and tested before
  // Close(). The chatter runs in either case.
  Confirm(row, "Trigger chatter?", "Are you sure you want to trigger the chatter '" + chatter.Name + "'?",
          "Run Chatter", [id = chatter.ChatterId, self = Ref(this)] {
            RunChatter(id);
            if (self) self->Close();
          });
}

void UiDebugPanel::Confirm(Selector& row, std::string title, std::string prompt, std::string yes,
                           std::function<void()> onYes) {
  // The dialog and the continuation share this object: the answer arrives in its
  // ConfirmationResult after Confirm() has returned, so both keep it alive through the shared
  // pointer.
  const auto question = std::make_shared<ConfirmDialogIntent>();
  question->Title = std::move(title);
  question->Prompt = std::move(prompt);
  question->YesButtonText = std::move(yes);
  question->NoButtonText = "Cancel";
  Zelbrook::Utils::CoroutineDirector::StartCoroutine(Screens::OpenAndWait(ConfirmDialog, question))
      .Then([question, onYes, row = Ref(row)] {
        const auto& answer = *question->ConfirmationResult;
        // A dialog that ends without an answer leaves the result waiting. This counts as a
        // refusal, and Result() isn't called then.
        const bool isConfirmed = !answer.Waiting() && answer.Result();
        if (isConfirmed) return onYes();
        // Only a refusal restores the prompt; after a yes the list keeps its choice. The row may
        // have been destroyed by a rebuild in the meantime, hence the test.
        if (row) row->SelectIndex(kPromptIndex);
      });
}

}  // namespace Tools::Ui_Elements
