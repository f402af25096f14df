#pragma once

#include "game-bridge/TimeChallenge.h"
#include "game-bridge/UserDataVO.h"
#include "hidden-object/core/levels/LevelConfigVO.h"

namespace HiddenObject {

using Vantorel::RenovationGame::TimeChallenge;

// What the daily challenges are drawn from, as the server has it.
struct TimeChallengeConf {
  // So many challenges are laid down, before all is left to chance.
  static constexpr int kScheduled = 5;

  int startHour = 0, endHour = 0;  // after midnight
  int numScenes = 0, version = 0;
  std::vector<std::string> names;
  // Each is a text: "0,9,2" and a list of rewards in JSON.
  std::optional<std::vector<std::string>> playModesSets, rewardsJSON;
  FIELDS(startHour, endHour, numScenes, version, names, playModesSets, rewardsJSON)

  // None when the text is no configuration at all; that is reported.
  static std::optional<TimeChallengeConf> Read(const std::string& text);
  // Fills the two lists below. False when no challenge could be made of it; that is reported.
  bool Prepare();

  // The same for the same record, whatever the day. There must be levels to choose from.
  TimeChallenge Generate(const Vantorel::RenovationGame::UserDataVO& record, bool isNext,
                         const std::vector<LevelConfigVO>& mainTrack) const;
  void SetDates(TimeChallenge& challenge, Zelbrook::Utils::LocalDay day) const;

  std::vector<std::vector<PlayMode>> playModeSets_arr;
  std::vector<std::vector<Vantorel::RenovationGame::Reward>> rewards;
};

}  // namespace HiddenObject
