#include "museum/interface/tasks/UiSingleTaskPanel.h"

#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskRunner.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/furniture/Placing.h"
#include "museum/scripting/methods/ScriptableMethodScope.h"
#include "ui/UiComponentId.h"

namespace Vantorel::Museum {
namespace {

std::vector<ObjectDefinition> FindObjects(const MethodCall& call) {
  if (const auto id = call.TryGetId("group")) {
    const auto* group = RenoDatabase::ObjectGroupDefinition(ObjectGroupId(*id));
    return group ? Placing::MembersOf(*group) : std::vector<ObjectDefinition>();
  }
  const auto id = call.TryGetId("object");
  const auto* object = id ? RenoDatabase::ObjectDefinition(ObjectId(*id)) : nullptr;
  return object ? std::vector{*object} : std::vector<ObjectDefinition>();
}

// Returns the model for the picture of a task: the first look that the task will offer to the player. Returns
// null if the task offers no choice, or if the picture hasn't been downloaded yet.
const ModelDefinition* FindPictureModel(const TaskDefinition& task) {
  const auto* script = RenoDatabase::SequenceDefinition(task.SequenceId);
  if (!script) return nullptr;
  for (const MethodCall& call : MethodCallsIn(script->ChildSequenceItemIds)) {
    if (call.EngineId != "ShowPlacementChoices") continue;
    const std::vector<ObjectDefinition> objects = FindObjects(call);
    const auto* look = Placing::GetVisualPlacement(objects, 1);
    const auto* model = look ? RenoDatabase::ModelDefinition(look->ModelId) : nullptr;
    const bool isAvailable =
        model && (objects.front().IsEngineObject() || BundledAssets::FindSprite(model->TextureAssetId));
    return isAvailable ? model : nullptr;
  }
  return nullptr;
}

}  // namespace

void UiSingleTaskPanel::Setup(const TaskDefinition& task) {
  task_ = task;
  TaskNameLabel->SetText(Localized(task.Name));
  const ModelDefinition* renewed = FindPictureModel(task);
  if (renewed) picture->SetCardModel(*renewed, "Referenced by a task");
  otherPicture->SetActive(!renewed);
  freeText->SetActive(task.Cost == 0);
  paidText->SetActive(task.Cost != 0);
  StarRequirementButtonLabel->SetText(std::to_string(task.Cost));
  if (const auto* currency = BalanceManager::TryGetCurrency(task.CostCurrency))
    CurrencyRequirementSprite->SetSprite(currency->UiSpriteLarge);
  DoButton->Self().Add<Zelbrook::Vtui::UiComponentId>().Id = fmt::format("TaskButton{}", task.TaskId);
}

void UiSingleTaskPanel::OnDisable() {
  if (TaskRunner::IsRunning(task_.TaskId))
    Engine::ReportInformation("Disabled while task is running: {}", task_.Name);
}

}  // namespace Vantorel::Museum
