#pragma once

#include "game-bridge/TimeChallenge.h"
#include "game-bridge/UserDataVO.h"
#include "hidden-object/core/levels/LevelConfigVO.h"

namespace HiddenObject {

using Vantorel::RenovationGame::TimeChallenge;

// The settings from which the daily challenges are generated. They are downloaded from the content server.
struct TimeChallengeConf {
  // The number of challenges that are predefined, at least in part. The later ones are random.
  static constexpr int kNumPredefinedChallenges = 5;

  int startHour = 0, endHour = 0;  // when challenges begin and end, in hours after midnight
  int numScenes = 0, version = 0;
  std::vector<std::string> names;
  // Each element of playModesSets lists the numbers of play modes, such as "0,9,2". Each element of
  // rewardsJSON is a list of rewards in JSON.
  std::optional<std::vector<std::string>> playModesSets, rewardsJSON;
  FIELDS(startHour, endHour, numScenes, version, names, playModesSets, rewardsJSON)

  // Returns nullopt if the text is not a valid configuration. The problem is reported.
  static std::optional<TimeChallengeConf> Read(const std::string& text);
  // Fills playModeSets_arr and rewards. Returns false if no challenge can be generated from the values. The
  // problem is reported.
  bool TryParsePlayModesAndRewards();

  // Generates the challenge for today or, if `isForTomorrow` is true, for tomorrow. The same settings and
  // arguments always give the same challenge, so a challenge can be generated again if its file is missing.
  // `normalLevels` must not be empty.
  TimeChallenge Generate(const Vantorel::RenovationGame::UserDataVO& record, bool isForTomorrow,
                         const std::vector<LevelConfigVO>& normalLevels) const;
  void SetStartAndEndTime(TimeChallenge& challenge, Zelbrook::Utils::LocalDay day) const;

  std::vector<std::vector<PlayMode>> playModeSets_arr;
  std::vector<std::vector<Vantorel::RenovationGame::Reward>> rewards;
};

}  // namespace HiddenObject
