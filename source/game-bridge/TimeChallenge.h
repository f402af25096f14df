#pragma once

#include <filesystem>
#include <vector>

#include "game-bridge/LevelConfigVO.h"
#include "game-bridge/Reward.h"
#include "utils/LocalTime.h"

namespace Vantorel::RenovationGame {

// A daily challenge: a short series of levels that can be played on one day.
struct TimeChallenge {
  static constexpr size_t kMinRewards = 3;  // every challenge has at least this many rewards

  std::vector<TimeChallengeReward> reward;
  std::string name;
  std::vector<LevelConfigVO> levels;
  int numScenes = 0, version = 0;
  std::string startDate, endDate;  // ISO 8601, local time
  int idx = 0;  // the number of challenges that the player had completed when this one was created
  FIELDS(reward, name, levels, numScenes, version, startDate, endDate, idx)

  Zelbrook::Utils::LocalTime Start() const;
  Zelbrook::Utils::LocalTime End() const;
};

using UI_TimeChallengeVO = TimeChallenge;

// The files in which the code of the levels stores the daily challenge of today or, if `isNext` is true, of
// tomorrow. The museum reads them to show the challenge.
struct ChallengeFiles {
  static std::filesystem::path Folder();

  std::filesystem::path ChallengeFile() const;
  std::filesystem::path PreviewFile() const;
  // Returns nullopt if there is no challenge, or if its file is damaged or lacks data, such as the levels.
  std::optional<TimeChallenge> ReadChallenge() const;

  bool isNext;
};

}  // namespace Vantorel::RenovationGame
