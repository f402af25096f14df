#pragma once

#include <map>
#include <set>
#include <vector>

#include "engine/base/Fields.h"

namespace Vantorel::Museum {

struct FurnitureRewardGroup {
  int baseModelId = 0;
  std::vector<int> attachedModelIds;
  FIELDS(baseModelId, attachedModelIds)
};

// Says which models come with a model that is won as a reward.
class FurnitureRewardGroups {
 public:
  FurnitureRewardGroups() = default;
  // Throws std::invalid_argument when a base model is attached to another.
  explicit FurnitureRewardGroups(const std::vector<FurnitureRewardGroup>& groups);

  const FurnitureRewardGroup* TryGetGroup(int baseModelId) const;
  bool IsAttachedModel(int modelId) const { return attachedModelIds_.contains(modelId); }
  std::vector<int> GetAllBaseModels() const;

 private:
  void Attach(int modelId, int baseModelId);

  std::map<int, FurnitureRewardGroup> groupLookup_;
  std::set<int> attachedModelIds_;
};

}  // namespace Vantorel::Museum
