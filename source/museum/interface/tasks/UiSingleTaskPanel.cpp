#include "museum/interface/tasks/UiSingleTaskPanel.h"

#include "museum/data/balances/BalanceManager.h"
#include "museum/data/tasks/TaskLife.h"
#include "museum/data/text/Localization.h"
#include "ui/UiComponentId.h"

namespace Vantorel::Museum {

void UiSingleTaskPanel::Setup(const TaskDefinition& task) {
  task_ = task;
  TaskNameLabel->SetText(Localized(task.Name));
  freeText->SetActive(task.Cost == 0);
  paidText->SetActive(task.Cost != 0);
  StarRequirementButtonLabel->SetText(std::to_string(task.Cost));
  if (const auto* currency = BalanceManager::TryGetCurrency(task.CostCurrency))
    CurrencyRequirementSprite->SetSprite(currency->UiSpriteLarge);
  DoButton->Self().Add<Zelbrook::Vtui::UiComponentId>().Id = fmt::format("TaskButton{}", task.TaskId);
}

void UiSingleTaskPanel::OnDisable() {
  if (TaskLife::IsRunning(task_.TaskId))
    Engine::ReportInformation("Disabled while task is running: {}", task_.Name);
}

}  // namespace Vantorel::Museum
