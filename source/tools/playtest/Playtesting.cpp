/*
 * Lets playtesters add currency and see which task ran last, by working directly on the museum's
 * balances and task data.
 */
#include "tools/playtest/Playtesting.h"

#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskRunner.h"
#include "tools/RoomNames.h"

namespace Tools::Playtesting {

using namespace Vantorel::Museum;

void FreeCurrencyButton::InvokeAdd() {
  auto* currency = BalanceManager::TryGetCurrency(CurrencyId);
  if (!currency) return;
  // Adds in 64 bits, because an int could overflow: 2147483000 + 1000 is then clamped to
  // 2147483647. A negative Amount lowers the balance.
  const int64_t sum = int64_t{currency->CurrentBalance()} + Amount;
  currency->SetCurrentBalance(static_cast<int>(std::clamp<int64_t>(sum, INT_MIN, INT_MAX)));
}

void TaskInformation::OnFrame() {
  const TaskDefinition& task = TaskRunner::LastExecutedTask();
  // Until a task has run, the label keeps its text.
  if (task.TaskId == 0) return;
  std::string text = fmt::format("Task: <color=#FFFFBB>{}</color> (ID: {})\n", task.Name, task.TaskId);
  if (const auto* group = RenoDatabase::TaskGroup(task.TaskGroupId)) {
    text += fmt::format("Room: <color=#BBFFFF>{}</color>\nGroup: <color=#FFBBFF>{}</color>",
                        NameOrIdOfRoom(group->RoomId), group->Name);
  }
  Label->SetText(text);
}

}  // namespace Tools::Playtesting
