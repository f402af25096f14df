/*
 * Switches between the pages of the hub and keeps its list of tasks current. Taps on a tab and the
 * opening arguments both end in ShowPageOfTab, which cross-fades the pages, sets the heading and
 * refreshes the chosen page. The task rows are built when the task page is first shown after an
 * opening, and replaced as a whole when TaskManager reports a change while the screen is open.
 * Paying for a task hands over to a coroutine, which closes the screen and runs the task.
 */
#include "museum/interface/tasks/UiTasksIpad.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Template.h"
#include "game-bridge/UiRoomFinishedIntent.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/tasks/TaskRunner.h"
#include "museum/data/text/Localization.h"
#include "museum/interface/tasks/UiSingleTaskPanel.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

namespace {

constexpr char kNotEnoughStarsScreen[] = "NotEnoughStars", kNewTaskNotices[] = "TaskAvailableUi";
constexpr float kMinDrawingScale = 0.4f;
constexpr double kPageFadeSeconds = 0.3, kNoTasksFadeSeconds = 1, kSecondsAfterPayment = 0.25,
                 kFadeOutSeconds = 0.2;

bool IsListed(const TaskDefinition& task) {
  const auto& filter = MetagameSettings::Current().LevelUnlockCurrencyFilter;
  return filter.empty() || std::ranges::find(filter, task.CostCurrency) != filter.end();
}

UiIpadTab::TabType TypeOf(const Ref<Switch>& tab) {
  return tab->Self().Get<UiIpadTab>()->Type;
}

std::string TitleOf(UiIpadTab::TabType page) {
  switch (page) {
    case UiIpadTab::TabType::ToDo:
      return Localized("To Do");
    case UiIpadTab::TabType::DailyChallenge:
      return Localized("Daily Challenges");
    case UiIpadTab::TabType::Quests:
      return Localized("Quests");
  }
  return {};
}

// Takes the task by value, because the routine goes on after Buy has returned and the rows have
// been destroyed. The screen may be gone too after the wait, so `hub` is checked first.
Routine CloseAndPlay(Ref<UiTasksIpad> hub, TaskDefinition task) {
  // The player has just paid for the task. This activity prevents gifts and similar windows from opening
  // before the script of the task begins.
  const ScopedActivity story(PlayerActivity::Story);
  co_await Seconds{kSecondsAfterPayment};
  if (hub) hub->Close();
  co_await TaskRunner::ExecuteTask(std::move(task));
}

}  // namespace

// This can't wait until OnStart, because HandleIntent selects a page before that.
void UiTasksIpad::OnCreate() {
  Tabs->onChange.Subscribe(*this, [this](int index) { ShowPageOfTab(TypeOf(Tabs->tabs[index])); });
  TaskManager::TaskCompleted().Subscribe(*this, &UiTasksIpad::UpdateTaskPanels);
  TaskManager::LateTaskBecameAvailable().Subscribe(*this, &UiTasksIpad::UpdateTaskPanels);
}

// Fades this screen out while the one that explains how to earn stars is open.
void UiTasksIpad::OnFrame() {
  if (!IsOpen()) return;
  const auto* panel = UserInterface()->TryGetInstance(kNotEnoughStarsScreen);
  SetFadedOut(panel && panel->IsOpen());
  FitDrawingIntoSpaceBelowTasks();
}

void UiTasksIpad::FitDrawingIntoSpaceBelowTasks() {
  // With 300 units free and a drawing 600 high, the scale is 0.5. With 200 free it would be 0.33,
  // which is not above kMinDrawingScale, so the drawing is hidden. It is never enlarged.
  const float room = TasksPanelContainer->ParentRect()->Size().y - TasksPanelContainer->Size().y;
  const float scale = std::min(room / drawing->Size().y, 1.f);
  drawing->SetActive(!createdTaskPanels_.empty() && scale > kMinDrawingScale);
  if (drawing->IsActiveSelf()) drawing->SetScale(scale);
}

void UiTasksIpad::SetFadedOut(bool fadedOut) {
  // OnFrame calls this in each frame while the screen is open, so a fade may start only when the
  // value changes.
  if (std::exchange(isFadedOut_, fadedOut) != fadedOut)
    FadeTo(Canvas()->Self(), fadedOut ? 0 : 1, kFadeOutSeconds);
}

void UiTasksIpad::HandleIntent(const UiIntentRef& openingArguments) {
  // Changes to the tasks are ignored while the screen is closed, so the rows count as outdated at
  // each opening.
  hasCurrentRows_ = false;
  if (const auto* finished = openingArguments->As<UiRoomFinishedIntent>()) {
    SelectTab(TabType::Quests);
    return questPanel->ShowRoomQuests(finished->RoomId);
  }
  const auto* text = openingArguments->As<UiStringIntent>();
  if (text && text->Data == "dailyChallenges") return SelectTab(TabType::DailyChallenge);
  SelectTab(text && text->Data == "quests" ? TabType::Quests : TabType::ToDo);
}

void UiTasksIpad::SelectTab(TabType type) {
  const auto index = static_cast<int>(std::ranges::find(Tabs->tabs, type, TypeOf) - Tabs->tabs.begin());
  // The tab doesn't change in this case, so the page is shown directly; its content may still need
  // a refresh.
  if (Tabs->selected == index) return ShowPageOfTab(type);
  Tabs->Select(index);  // onChange then shows the page
}

void UiTasksIpad::ShowPageOfTab(TabType type) {
  FadeToPage(type);
  sectionLabel->SetText(TitleOf(type));
  if (type == TabType::ToDo && !hasCurrentRows_) RebuildPanels();
  if (type == TabType::DailyChallenge) challengesPanel->activateFromIpad();
  if (type == TabType::Quests) questPanel->activateFromIpad();
}

void UiTasksIpad::FadeToPage(TabType type) {
  // Stops the fades of the previous switch, or a page that is quickly chosen again could be faded
  // in and out at once.
  for (Motion& fade : std::exchange(fades_, {})) fade.Kill();
  FadePage(*TodoTab, type == TabType::ToDo);
  FadePage(*DailyChallengeTab, type == TabType::DailyChallenge);
  FadePage(*QuestTab, type == TabType::Quests);
}

void UiTasksIpad::FadePage(RectNode& page, bool visible) {
  page.SetInteractable(visible);
  if (visible) page.SetActive(true);
  // A page that is already hidden needs no fade. A visible one stays active until its fade-out
  // ends, but is not interactable from the start.
  if (!page.IsActiveSelf()) return;
  Motion fade = FadeTo(page, visible ? 1 : 0, kPageFadeSeconds).Eased(Ease::QuadEaseInOut);
  fades_.push_back(fade.OnEnd([&page, visible] { page.SetActive(visible); }));
}

void UiTasksIpad::UpdateTaskPanels(const TaskDefinition&, bool isStoryFastForwarding) {
  if (IsOpen() && !isStoryFastForwarding) RebuildPanels();
}

void UiTasksIpad::RebuildPanels() {
  hasCurrentRows_ = true;
  RemoveRows();
  UserInterface()->Close(kNewTaskNotices);
  for (const TaskDefinition& task : TaskManager::AvailableTasks())
    if (IsListed(task)) AddRow(task);
  // The id isn't reset with the rows, so it still names the last listed task when the list becomes
  // empty.
  if (currentTaskId_) TaskTabUI->RenderInfo(*currentTaskId_);
  ShowMessageIfListIsEmpty();
}

void UiTasksIpad::ShowMessageIfListIsEmpty() {
  const bool isEmpty = createdTaskPanels_.empty();
  if (isEmpty && !NoTasksPanel->IsActiveSelf())
    FadeTo(*NoTasksPanel, 1, kNoTasksFadeSeconds).From(0).Eased(Ease::QuadEaseInOut);
  NoTasksPanel->SetActive(isEmpty);
}

void UiTasksIpad::RemoveRows() {
  for (const auto& row : std::exchange(createdTaskPanels_, {})) {
    if (row) row->Destroy();
  }
}

void UiTasksIpad::AddRow(const TaskDefinition& task) {
  auto& row = TaskPanelPrefab->Copy<UiSingleTaskPanel>(*TasksPanelContainer);
  row.Setup(task);
  row.PurchaseRequested.Subscribe(*this, &UiTasksIpad::Buy);
  createdTaskPanels_.push_back(&row.Self());
  currentTaskId_ = task.TaskId;
}

void UiTasksIpad::Buy(const TaskDefinition& task) {
  if (!TaskRunner::TryPay(task))
    return UserInterface()->TriggerOpen(kNotEnoughStarsScreen, task.CostCurrency);
  // The screen stays open for another 0.25 seconds, in which a second tap could pay again.
  IgnoreFurtherTaps();
  Zelbrook::Utils::CoroutineDirector::StartCoroutine(CloseAndPlay(this, task));
}

}  // namespace Vantorel::Museum
