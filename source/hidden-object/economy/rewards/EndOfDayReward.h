#pragma once

#include "engine/base/Random.h"
#include "hidden-object/core/player/Rewards.h"
#include "hidden-object/presentation/sound/SoundCatalogue.h"

namespace HiddenObject {

// A reward for the end of a day or a chapter of the museum's story.
struct EndOfDayReward {
  static EndOfDayReward PickRandomRewardForDay(Engine::Random& random);
  // Returns three different rewards. They can also be keys or scanners, which are not among the rewards for a
  // day.
  static std::vector<EndOfDayReward> PickRandomRewardsForChapter(Engine::Random& random);

  Reward reward;
  std::optional<SoundCatalogue::VORU_END_OF_DAY> hostLine;
};

}  // namespace HiddenObject
