#include "hidden-object/core/quests/TimeChallengeConf.h"

#include <sstream>

#include "engine/base/Random.h"
#include "hidden-object/core/helpers/LenientJson.h"
#include "utils/Parsing.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;
using namespace Zelbrook::Utils;

namespace {

using Rewards = std::vector<Reward>;

// Random levels of a challenge come from the main track, the series of normal levels. The levels before
// kFirstRandomLevel are excluded because of their tutorials. The first kNumEasyLevels levels of a challenge
// are chosen only from the easy levels of the main track, which end before kEasyLevelsEnd.
constexpr int kFirstRandomLevel = 12, kEasyLevelsEnd = 50, kNumEasyLevels = 3;
constexpr int kHoursPerDay = 24;

// The predefined parts of a challenge. If the name or a list is empty, this part is chosen at random.
struct PredefinedPartsOfChallenge {
  std::string name;
  std::vector<PlayMode> playModes;
  std::vector<int> levelIndices;  // in the list of normal levels
  Rewards rewards;
};

PredefinedPartsOfChallenge FindPredefinedParts(int challengeNumber) {
  using enum PlayMode;
  using namespace RewardType;
  const PredefinedPartsOfChallenge everythingChosenAtRandom{};
  switch (challengeNumber) {
    case 0:
      return {.name = "The Oldwick",
              .playModes = {HUNT, RACE, SWITCH},
              .levelIndices = {12, 10, 16},
              .rewards = {{160, kCoins}, {5, kHint}, {2, kNoTimer}}};
    case 1:
      return {.name = "Night at the museum",
              .playModes = {NIGHT, HUNT, TEXT, SWITCH},
              .levelIndices = {9, 27, 15, 18},
              .rewards = {{200, kCoins}, {2, kScanner}, {50, kEnergy}}};
    case 2:
      return {.name = "Curse of the Nile",
              .playModes = {RACE, SWITCH, MIXED, TEXT, SHADOW},
              .levelIndices = {25, 19, 37, 43, 39},
              .rewards = {{210, kCoins}, {3, kFlashlight}, {2, kUnlimitedEnergy}}};
    case 3:
      return {.playModes = {HUNT, NORMAL, TEXT, MIRROR, UPSIDE_DOWN, NIGHT}};
    case 4:
      return {.playModes = {RACE, HUNT, NORMAL, TEXT, MIXED, SHADOW, SWITCH, BACKWARD}};
    default:
      return everythingChosenAtRandom;
  }
}

// On the day before a challenge, the museum shows a preview with its rewards. For one challenge, the preview
// shows these predefined rewards, although the player gets random ones on the next day.
std::optional<Rewards> FindPreviewRewards(int challengeNumber) {
  using namespace RewardType;
  if (challengeNumber != 3) return std::nullopt;
  return Rewards{{240, kCoins}, {3, kKeys}, {6, kUnlimitedEnergy}};
}

std::vector<PlayMode> ParsePlayModes(const std::string& text) {
  std::vector<PlayMode> modes;
  std::istringstream parts(text);
  for (std::string part; std::getline(parts, part, ',');) {
    const auto number = Parsing::TryParse<int>(part);
    modes.push_back(number ? static_cast<PlayMode>(*number) : PlayMode::UNSET);
  }
  return modes;
}

const char* FindProblem(const TimeChallengeConf& conf) {
  if (conf.startHour < 0 || conf.startHour >= kHoursPerDay || conf.endHour <= conf.startHour)
    return "startHour and endHour are invalid";
  if (conf.numScenes <= 0) return "numScenes must be greater than 0";
  if (conf.names.empty() || conf.playModeSets_arr.empty() || conf.rewards.empty())
    return "it has no names, no play modes or no rewards";
  for (const auto& modes : conf.playModeSets_arr) {
    if (std::ssize(modes) < conf.numScenes) return "a set of play modes is too short";
    if (!std::ranges::all_of(modes, IsPlayable)) return "a play mode is unknown";
  }
  for (const Rewards& set : conf.rewards) {
    if (set.size() < TimeChallenge::kMinRewards) return "a list of rewards is too short";
    if (std::ranges::min(set, {}, &Reward::quantity).quantity <= 0)
      return "the quantity of a reward is not greater than 0";
  }
  return nullptr;
}

}  // namespace

std::optional<TimeChallengeConf> TimeChallengeConf::Read(const std::string& text) {
  auto conf =
      ReadLeniently<TimeChallengeConf>(text, "Could not read or deserialise the Time challenge config json");
  if (conf) ReportInformation("Challenge config file parsed correctluy");
  const char* problem = !conf                  ? "Deserialization of Time Challenge Config failed."
                        : !conf->playModesSets ? "playModesSets is null."
                        : !conf->rewardsJSON   ? "rewardsJSON is null."
                                               : nullptr;
  if (!problem) return conf;
  Report(Severity::Error, problem);
  return std::nullopt;
}

bool TimeChallengeConf::TryParsePlayModesAndRewards() {
  for (const std::string& text : playModesSets.value()) playModeSets_arr.push_back(ParsePlayModes(text));
  for (const std::string& text : rewardsJSON.value()) {
    const auto set = ReadLeniently<Rewards>(text, "Could not convert Time Challenge Reward");
    if (!set) return false;
    rewards.push_back(*set);
  }
  const char* problem = FindProblem(*this);
  if (problem) ReportError("The challenge configuration is invalid: {}", problem);
  return !problem;
}

// Generates a random challenge. Some parts of the first challenges are predefined, such as the name, and
// replace the random parts. The replaced parts are generated, too, so that a predefined part doesn't change
// the random values of the parts after it.
TimeChallenge TimeChallengeConf::Generate(const UserDataVO& record, bool isForTomorrow,
                                          const std::vector<LevelConfigVO>& normalLevels) const {
  ReportInformation("Generating new challenge , isNext: {} | Played :{}", isForTomorrow, record.ch_Played);
  const int daysAhead = isForTomorrow ? 1 : 0;
  Random random(record.ch_Idx + 1 + daysAhead);
  TimeChallenge challenge{.numScenes = numScenes, .version = version, .idx = record.ch_Played};
  challenge.name = random.Pick(names);
  challenge.reward = random.Pick(rewards);
  std::vector<PlayMode> modes = random.Pick(playModeSets_arr);

  const int challengeNumber = record.ch_Played + daysAhead;
  const PredefinedPartsOfChallenge predefined = FindPredefinedParts(challengeNumber);
  if (!predefined.name.empty()) challenge.name = predefined.name;
  if (!predefined.rewards.empty()) challenge.reward = predefined.rewards;
  if (isForTomorrow) challenge.reward = FindPreviewRewards(challengeNumber).value_or(challenge.reward);
  if (!predefined.playModes.empty()) {
    modes = predefined.playModes;
    challenge.numScenes = static_cast<int>(modes.size());
  }

  const int levelCount = static_cast<int>(normalLevels.size());
  for (int i = 0; i < challenge.numScenes; ++i) {
    const int randomIndex =
        random.Between(kFirstRandomLevel, i < kNumEasyLevels ? kEasyLevelsEnd : levelCount - 1);
    const std::vector<int>& predefinedIndices = predefined.levelIndices;
    const int index = predefinedIndices.empty() ? randomIndex : predefinedIndices[i];
    challenge.levels.push_back(normalLevels[index % levelCount]);
    // If there are more levels than play modes, repeat the play modes. This can happen because `numScenes`,
    // the number of levels, may still be that of an earlier challenge.
    challenge.levels.back().playMode = modes[i % modes.size()];
  }
  return challenge;
}

void TimeChallengeConf::SetStartAndEndTime(TimeChallenge& challenge, LocalDay day) const {
  challenge.startDate = LocalTimeText(day + std::chrono::hours(startHour));
  challenge.endDate = LocalTimeText(day + std::chrono::hours(endHour));
}

}  // namespace HiddenObject
