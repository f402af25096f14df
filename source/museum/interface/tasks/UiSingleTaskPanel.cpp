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

std::vector<ObjectDefinition> FindFurnishedObjects(const MethodCall& call) {
  if (const auto id = call.TryGetId("group")) {
    const auto* group = RenoDatabase::ObjectGroupDefinition(ObjectGroupId(*id));
    return group ? Placing::MembersOf(*group) : std::vector<ObjectDefinition>();
  }
  const auto id = call.TryGetId("object");
  const auto* object = id ? RenoDatabase::ObjectDefinition(ObjectId(*id)) : nullptr;
  return object ? std::vector{*object} : std::vector<ObjectDefinition>();
}

// Returns the first new design that the player will be able to choose for the furniture. Returns null if it
// has no model, or if its picture hasn't been downloaded yet.
const ModelDefinition* FindFirstNewModel(const std::vector<ObjectDefinition>& furniture) {
  constexpr int kFirstNewDesign = 1;  // design 0 is usually the ruined furniture
  const auto* design = Placing::GetVisualPlacement(furniture, kFirstNewDesign);
  const auto* model = design ? RenoDatabase::ModelDefinition(design->ModelId) : nullptr;
  if (!model) return nullptr;
  const bool isWallOrFloor = furniture.front().IsEngineObject();
  const bool needsDownload = !isWallOrFloor && !BundledAssets::FindSprite(model->TextureAssetId);
  return needsDownload ? nullptr : model;
}

// If the player can choose new furniture during a task, the task list usually shows a picture of it. Returns
// the model for the picture, or null if there is none.
const ModelDefinition* FindModelForTaskPicture(const TaskDefinition& task) {
  const auto* script = RenoDatabase::SequenceDefinition(task.SequenceId);
  if (!script) return nullptr;
  for (const MethodCall& call : MethodCallsIn(script->ChildSequenceItemIds)) {
    if (call.EngineId == "ShowPlacementChoices") return FindFirstNewModel(FindFurnishedObjects(call));
  }
  return nullptr;
}

}  // namespace

void UiSingleTaskPanel::Setup(const TaskDefinition& task) {
  task_ = task;
  TaskNameLabel->SetText(Localized(task.Name));
  ShowPicture();
  ShowPrice();
  DoButton->Self().Add<Zelbrook::Vtui::UiComponentId>().Id = fmt::format("TaskButton{}", task.TaskId);
}

void UiSingleTaskPanel::ShowPicture() {
  const ModelDefinition* furniture = FindModelForTaskPicture(task_);
  if (furniture) picture->ShowModelOnMenuCard(*furniture, "Referenced by a task");
  otherPicture->SetActive(!furniture);
}

void UiSingleTaskPanel::ShowPrice() {
  const bool isFree = task_.Cost == 0;
  freeText->SetActive(isFree);
  paidText->SetActive(!isFree);
  StarRequirementButtonLabel->SetText(std::to_string(task_.Cost));
  if (const auto* currency = BalanceManager::TryGetCurrency(task_.CostCurrency))
    CurrencyRequirementSprite->SetSprite(currency->UiSpriteLarge);
}

void UiSingleTaskPanel::OnDisable() {
  if (TaskRunner::IsRunning(task_.TaskId))
    Engine::ReportInformation("Disabled while task is running: {}", task_.Name);
}

}  // namespace Vantorel::Museum
