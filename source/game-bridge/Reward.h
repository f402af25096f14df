#pragma once

#include <string>
#include <string_view>

#include "engine/base/Fields.h"

namespace Vantorel::RenovationGame {

// Something that the player has won or bought: Reward{3, RewardType::kHint}.
struct Reward {
  int quantity = 0;
  std::string type;
  FIELDS(quantity, type)

  bool operator==(const Reward&) const = default;
};

using TimeChallengeReward = Reward;
using UI_TimeChallengeReward = Reward;

// As content spells them, in just these letters.
namespace RewardType {

inline constexpr char kCoins[] = "coins", kEnergy[] = "energy";
inline constexpr char kHint[] = "hint", kScanner[] = "scanner", kFlashlight[] = "flashlight",
                      kKeys[] = "keys", kMaxBonus[] = "maxbonus", kExtraTime[] = "extraTime",
                      kPinball[] = "pinball", kXRay[] = "xray";
inline constexpr char kUnlimitedEnergy[] = "unlimitedEnergy";  // for so many hours
inline constexpr char kNoTimer[] = "time";                     // for so many levels
inline constexpr char kFurniture[] = "customFurniture";        // the quantity is the id of its model
inline constexpr char kStars[] = "stars";                      // only the museum gives these

}  // namespace RewardType

// How the rewards of one type are given and shown. The texts are English, to be translated.
struct RewardKind {
  const char* type;
  std::string_view gift;  // what the museum's story calls it; blank if the story can't give it
  const char* icon;       // a sprite
  const char* name;
  const char* unit;  // follows the quantity
};

// One without icon, name and unit for a type that nobody knows.
const RewardKind& KindOf(std::string_view type);
// By what the story calls it, in any letter case. None for what it can't give.
const RewardKind* KindOfGift(std::string_view gift);

}  // namespace Vantorel::RenovationGame
