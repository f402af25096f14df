#pragma once

#include "engine/canvas/Tabs.h"
#include "museum/interface/dialogs/Dialog.h"
#include "museum/interface/hub/UIChallengesPanel.h"
#include "museum/interface/hub/UIQuestPanel.h"
#include "museum/interface/tasks/UITaskTabForIPad.h"
#include "museum/interface/tasks/UiIpadTab.h"

namespace Vantorel::Museum {

// The hub: the tasks that can be bought now, the daily challenges and the quests, each on a page. It opens at
// the tasks unless it gets the text "dailyChallenges" or "quests", or a finished room.
class UiTasksIpad : public Dialog {
 public:
  static constexpr char kAddress[] = "iPad";

  std::shared_ptr<const Engine::Template> TaskPanelPrefab;
  Engine::Ref<Engine::RectNode> TasksPanelContainer, NoTasksPanel, TodoTab, QuestTab, DailyChallengeTab;
  Engine::Ref<Engine::RectNode> drawing;  // as large as the rows leave room for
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
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  bool GoBackOneStep() override { return questPanel->LeaveDetails(); }
  void OnCloseAnimationComplete() override { RemoveRows(); }  // their pictures hold whole sheets

  void SelectTab(TabType type);
  void ShowPage(TabType type);
  void FadePage(Engine::RectNode& page, bool in);
  void UpdateTaskPanels(const TaskDefinition& task, bool wasFastForward);
  void RebuildPanels();
  void RemoveRows();
  void AddRow(const TaskDefinition& task);
  void Buy(const TaskDefinition& task);
  void GiveWay(bool away);
  void FitDrawing();

  std::vector<Engine::Ref<Engine::RectNode>> createdTaskPanels_;
  std::vector<Engine::Motion> fades_;
  std::optional<TaskId> currentTaskId_;  // of the last row that was built
  bool hasCurrentRows_ = false;
  bool isAway_ = false;  // open, but unseen
};

}  // namespace Vantorel::Museum
