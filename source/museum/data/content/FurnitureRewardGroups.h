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

// Says which models come with a model that is won as a reward.
class FurnitureRewardGroups {
 public:
  FurnitureRewardGroups() = default;
  // Throws std::invalid_argument when a base model is attached to another.
  explicit FurnitureRewardGroups(const std::vector<FurnitureRewardGroup>& groups);

  const FurnitureRewardGroup* TryGetGroup(ModelId baseModelId) const;
  bool IsAttachedModel(ModelId modelId) const { return attachedModelIds_.contains(modelId); }

  // Spare: nothing calls these at present.
  std::vector<ModelId> GetAllBaseModels() const;

 private:
  void Attach(ModelId modelId, ModelId baseModelId);

  std::map<ModelId, FurnitureRewardGroup> groupLookup_;
  std::set<ModelId> attachedModelIds_;
};

}  // namespace Vantorel::Museum
