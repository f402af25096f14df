#pragma once

#include <map>
#include <set>
#include <vector>

#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

struct FurnitureRewardGroup {
  ModelId baseModelId;
  std::vector<ModelId> attachedModelIds;
  FIELDS(baseModelId, attachedModelIds)
};

// Tells which furniture models are unlocked together with a model that the player wins as a reward.
class FurnitureRewardGroups {
 public:
  FurnitureRewardGroups() = default;
  // Throws std::invalid_argument if the base model of one group is an attached model of another.
  explicit FurnitureRewardGroups(const std::vector<FurnitureRewardGroup>& groups);

  const FurnitureRewardGroup* TryGetGroup(ModelId baseModelId) const;
  bool IsAttachedModel(ModelId modelId) const { return attachedModelIds_.contains(modelId); }

  // Spare: currently unused, kept for code outside this repository.
  std::vector<ModelId> GetAllBaseModels() const;

 private:
  void AddAttachedModel(ModelId modelUnlockedWithBase, ModelId baseModelId);

  std::map<ModelId, FurnitureRewardGroup> groupLookup_;
  std::set<ModelId> attachedModelIds_;
};

}  // namespace Vantorel::Museum
