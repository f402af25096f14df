/*
 * Builds two indexes from the reward groups: the groups by base model, and the set of models
 * attached to a base. The constructor fills both, and the queries read them.
 */
#include "museum/data/content/FurnitureRewardGroups.h"

#include "engine/base/Report.h"

namespace Vantorel::Museum {

using Engine::ReportError;

// Enters the base models of all groups first, so that AddAttachedModel also finds a conflict with
// a group further down the list.
FurnitureRewardGroups::FurnitureRewardGroups(const std::vector<FurnitureRewardGroup>& groups) {
  for (const auto& group : groups) {
    // If a base model is listed twice, emplace keeps the first group.
    if (!groupLookup_.emplace(group.baseModelId, group).second)
      ReportError("Duplicate base model id {}", group.baseModelId);
  }
  for (const auto& group : groups) {
    for (const ModelId modelId : group.attachedModelIds) AddAttachedModel(modelId, group.baseModelId);
  }
}

void FurnitureRewardGroups::AddAttachedModel(ModelId modelUnlockedWithBase, ModelId baseModelId) {
  if (groupLookup_.contains(modelUnlockedWithBase)) {
    throw std::invalid_argument(fmt::format("Base model {} has another base model {} attached to it",
                                            baseModelId, modelUnlockedWithBase));
  }
  if (!attachedModelIds_.insert(modelUnlockedWithBase).second)
    ReportError("Duplicate attached model id {}", modelUnlockedWithBase);
}

// The pointer leads into groupLookup_, so it must not outlive this object.
const FurnitureRewardGroup* FurnitureRewardGroups::TryGetGroup(ModelId baseModelId) const {
  const auto found = groupLookup_.find(baseModelId);
  return found == groupLookup_.end() ? nullptr : &found->second;
}

std::vector<ModelId> FurnitureRewardGroups::GetAllBaseModels() const {
  std::vector<ModelId> ids;
  for (const auto& [id, group] : groupLookup_) ids.push_back(id);
  return ids;
}

}  // namespace Vantorel::Museum
