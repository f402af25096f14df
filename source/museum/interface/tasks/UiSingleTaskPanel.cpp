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

// Each row of the task list has a picture of the furniture that the task restores. Returns the model for this
// picture: the first new look (appearance) that the player will be able to choose. Returns null if the task
// offers no choice, or if the picture hasn't been downloaded yet.
const ModelDefinition* FindModelForPicture(const TaskDefinition& task) {
  const auto* script = RenoDatabase::SequenceDefinition(task.SequenceId);
  if (!script) return nullptr;
  for (const MethodCall& call : MethodCallsIn(script->ChildSequenceItemIds)) {
    if (call.EngineId != "ShowPlacementChoices") continue;
    const std::vector<ObjectDefinition> objects = FindFurnishedObjects(call);
    constexpr int kFirstOfferedLook = 1;
    const auto* look = Placing::GetVisualPlacement(objects, kFirstOfferedLook);
    const auto* model = look ? RenoDatabase::ModelDefinition(look->ModelId) : nullptr;
    if (!model) return nullptr;
    const bool isWallOrFloor = objects.front().IsEngineObject();
    const bool needsDownload = !isWallOrFloor && !BundledAssets::FindSprite(model->TextureAssetId);
    return needsDownload ? nullptr : model;
  }
  return nullptr;
}

}  // namespace

void UiSingleTaskPanel::Setup(const TaskDefinition& task) {
  task_ = task;
  TaskNameLabel->SetText(Localized(task.Name));
  const ModelDefinition* pictureModel = FindModelForPicture(task);
  if (pictureModel) picture->ShowModelOnCard(*pictureModel, "Referenced by a task");
  otherPicture->SetActive(!pictureModel);
  const bool isFree = task.Cost == 0;
  freeText->SetActive(isFree);
  paidText->SetActive(!isFree);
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
