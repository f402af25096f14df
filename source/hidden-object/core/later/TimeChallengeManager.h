#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/levels/Quest.h"

namespace HiddenObject {

// A day's short run of levels.
struct TimeChallenge {
  std::vector<TimeChallengeReward> reward;
  std::string name;
  std::vector<LevelConfigVO> levels;
  int numScenes = 0, version = 0;
  std::string startDate, endDate;  // ISO 8601, local time
  int idx = 0;
  FIELDS(reward, name, levels, numScenes, version, startDate, endDate, idx)
};

// The daily challenges, as levels see them. This one has none; one that has derives from it and is provided
// in its place.
class TimeChallengeManager {
 public:
  static TimeChallengeManager& Instance() { return Engine::Shared<TimeChallengeManager>(); }
  virtual ~TimeChallengeManager() = default;

  virtual bool AreAvailable() const { return false; }
  virtual void initialise() {}

  const LevelConfigVO* getCurrentLevelConfig(int currentLevelIDX) const {
    const bool exists =
        currentChallenge && static_cast<size_t>(currentLevelIDX) < currentChallenge->levels.size();
    return exists ? &currentChallenge->levels[currentLevelIDX] : nullptr;
  }

  std::optional<TimeChallenge> currentChallenge;
};

}  // namespace HiddenObject
