#pragma once

#include <string>
#include <string_view>

#include "engine/base/Fields.h"

namespace Vantorel::RenovationGame {

// A thing that the player has won or bought, with its quantity. Reward{3, RewardType::kHint} means three
// hints.
struct Reward {
  int quantity = 0;
  std::string type;
  FIELDS(quantity, type)

  bool operator==(const Reward&) const = default;
};

using TimeChallengeReward = Reward;
using UI_TimeChallengeReward = Reward;

// The types of rewards. Content files contain these texts, so they must not change.
namespace RewardType {

inline constexpr char kCoins[] = "coins", kEnergy[] = "energy";
inline constexpr char kHint[] = "hint", kScanner[] = "scanner", kFlashlight[] = "flashlight",
                      kKeys[] = "keys", kMaxBonus[] = "maxbonus", kExtraTime[] = "extraTime",
                      kPinball[] = "pinball", kXRay[] = "xray";
inline constexpr char kUnlimitedEnergy[] = "unlimitedEnergy";  // the quantity is the number of hours
// The quantity is the number of levels that are played without a time limit.
inline constexpr char kNoTimer[] = "time";
inline constexpr char kFurniture[] = "customFurniture";  // the quantity is the id of the furniture model
inline constexpr char kStars[] = "stars";

}  // namespace RewardType

// Describes how rewards of one type are displayed. The texts are in English and must be translated before
// they are shown.
struct RewardKind {
  const char* type;
  // The name of this reward in the files of the museum's story, or empty if the story can't give it.
  std::string_view nameInStory;
  const char* icon;  // the name of a sprite
  const char* name;
  const char* unit;  // the text after the quantity, such as " h"
};

// Returns the description of a reward type. For an unknown type, the icon is null, and name and unit are
// empty.
const RewardKind& GetRewardKind(std::string_view rewardType);
// Returns the description of the reward with this name in the story's files, ignoring upper and lower case.
// Returns null if the story can't give such a reward.
const RewardKind* FindRewardByNameInStory(std::string_view nameInStory);

}  // namespace Vantorel::RenovationGame
