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
  // Each group has a base model, and attached models that are unlocked together with it. Throws
  // std::invalid_argument if an attached model is also a base model.
  explicit FurnitureRewardGroups(const std::vector<FurnitureRewardGroup>& groups);

  const FurnitureRewardGroup* TryGetGroup(ModelId baseModelId) const;
  bool IsAttachedModel(ModelId modelId) const { return attachedModelIds_.contains(modelId); }

  // Spare: not called by the game, but code outside this repository may use this function.
  std::vector<ModelId> GetAllBaseModels() const;

 private:
  void AddAttachedModel(ModelId modelUnlockedWithBase, ModelId baseModelId);

  std::map<ModelId, FurnitureRewardGroup> groupLookup_;
  std::set<ModelId> attachedModelIds_;
};

}  // namespace Vantorel::Museum
