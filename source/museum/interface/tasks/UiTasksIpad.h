#pragma once

#include "engine/canvas/Tabs.h"
#include "museum/interface/dialogs/Dialog.h"
#include "museum/interface/hub/UIChallengesPanel.h"
#include "museum/interface/hub/UIQuestPanel.h"
#include "museum/interface/tasks/UITaskTabForIPad.h"
#include "museum/interface/tasks/UiIpadTab.h"

namespace Vantorel::Museum {

// A screen with three pages: the available tasks, the daily challenges, and the quests. It usually opens with
// the page of the tasks. The argument "dailyChallenges" or "quests" opens it with another page. If the
// argument is a finished room (UiRoomFinishedIntent), the screen shows the quest of this room.
class UiTasksIpad : public Dialog {
 public:
  static constexpr char kAddress[] = "iPad";

  std::shared_ptr<const Engine::Template> TaskPanelPrefab;
  Engine::Ref<Engine::RectNode> TasksPanelContainer, NoTasksPanel, TodoTab, QuestTab, DailyChallengeTab;
  Engine::Ref<Engine::RectNode> drawing;  // a decoration; scaled to the space that the rows leave free
  Engine::Ref<Engine::Text> sectionLabel;
  Engine::Ref<UITaskTabForIPad> TaskTabUI;
  Engine::Ref<Engine::Tabs> Tabs;
  Engine::Ref<UIQuestPanel> questPanel;
  Engine::Ref<UIChallengesPanel> challengesPanel;
  FIELDS_OF(UiElementInstance, TaskPanelPrefab, TasksPanelContainer, NoTasksPanel, TodoTab, QuestTab,
            DailyChallengeTab, drawing, sectionLabel, TaskTabUI, Tabs, questPanel, challengesPanel)

 private:
  using TabType = UiIpadTab::TabType;

  void OnCreate() override;
  void OnFrame() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  bool GoBackOneStep() override { return questPanel->CloseDetails(); }
  // Removes the task rows, because their pictures keep whole sprite sheets in memory.
  void OnCloseAnimationComplete() override { RemoveRows(); }

  void SelectTab(TabType type);
  void ShowPageOfTab(TabType type);
  void FadeToPage(TabType type);
  void FadePage(Engine::RectNode& page, bool visible);
  void UpdateTaskPanels(const TaskDefinition& changedTask, bool isStoryFastForwarding);
  void RebuildPanels();
  void RemoveRows();
  void ShowMessageIfListIsEmpty();
  void AddRow(const TaskDefinition& task);
  void Buy(const TaskDefinition& task);
  void SetFadedOut(bool fadedOut);
  void FitDrawingIntoSpaceBelowTasks();

  std::vector<Engine::Ref<Engine::RectNode>> createdTaskPanels_;
  std::vector<Engine::Motion> fades_;
  // The task that was last added to the list. The screen's header shows the name of this task's chapter.
  std::optional<TaskId> currentTaskId_;
  bool hasCurrentRows_ = false;
  bool isFadedOut_ = false;  // true while another screen explains how to earn stars
};

}  // namespace Vantorel::Museum
