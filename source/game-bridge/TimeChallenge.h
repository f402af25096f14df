#pragma once

#include <filesystem>
#include <vector>

#include "game-bridge/LevelConfigVO.h"
#include "game-bridge/Reward.h"
#include "utils/LocalTime.h"

namespace Vantorel::RenovationGame {

// A day's short run of levels.
struct TimeChallenge {
  static constexpr size_t kShownRewards = 3;  // it has at least as many

  std::vector<TimeChallengeReward> reward;
  std::string name;
  std::vector<LevelConfigVO> levels;
  int numScenes = 0, version = 0;
  std::string startDate, endDate;  // ISO 8601, local time
  int idx = 0;                     // how many the player had completed when it was made
  FIELDS(reward, name, levels, numScenes, version, startDate, endDate, idx)

  Zelbrook::Utils::LocalTime Start() const;
  Zelbrook::Utils::LocalTime End() const;
};

using UI_TimeChallengeVO = TimeChallenge;

// Where the hidden-object half leaves today's or tomorrow's challenge for the museum.
struct ChallengeFiles {
  static std::filesystem::path Folder();

  std::filesystem::path Challenge() const;
  std::filesystem::path Preview() const;
  // None unless there is one that can be played.
  std::optional<TimeChallenge> Read() const;

  bool isNext;
};

}  // namespace Vantorel::RenovationGame
