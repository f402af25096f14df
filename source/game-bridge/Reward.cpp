/*
 * Keeps one table of reward kinds and searches it by two different keys: the type in content files
 * and the name in story files. Both functions return entries of constants that exist as long as
 * the program, so callers may keep the result.
 */
#include "game-bridge/Reward.h"

#include <algorithm>

#include "engine/base/Utf8.h"

namespace Vantorel::RenovationGame {
namespace {

using namespace RewardType;

// The two keys are not interchangeable: "time" is the story name of kExtraTime but the type of
// kNoTimer.
constexpr RewardKind kKinds[]{
    {kCoins, "coin", "goods/coins-2", "Coins", ""},
    {kEnergy, "energy", "goods/energy-1", "Energy", ""},
    {kHint, "hint", "goods/hint", "Hint", ""},
    {kScanner, "scanner", "goods/scanner", "Scanner", ""},
    {kFlashlight, "flashlight", "goods/flashlight", "Flashlight", ""},
    {kKeys, "keys", "goods/keys", "Keys", ""},
    {kMaxBonus, "maxBonus", "goods/maxBonus", "Max Bonus", ""},
    {kExtraTime, "time", "goods/time", "Extra Time", ""},
    {kPinball, "pinball", "goods/pinball", "Pinball", ""},
    {kXRay, "xray", "goods/xray", "X-Ray", ""},
    {kUnlimitedEnergy, "unlimitedEnergy", "goods/unlimited-energy", "Unlimited Energy", " h"},
    {kNoTimer, "", "goods/no-timer", "No Timer", " levels"},
    {kFurniture, "", "goods/furniture", "Custom Décor", ""},
    {kStars, "star", "icons/star-big", "Stars", ""},
};
constexpr RewardKind kUnknown{"", "", nullptr, "", ""};

}  // namespace

// The comparison is by text and case-sensitive, so "maxBonus" is unknown here although the story
// name matches it.
const RewardKind& GetRewardKind(std::string_view rewardType) {
  const auto kind = std::ranges::find(kKinds, rewardType, &RewardKind::type);
  return kind != std::end(kKinds) ? *kind : kUnknown;
}

const RewardKind* FindRewardByNameInStory(std::string_view nameInStory) {
  const auto isIt = [nameInStory](const RewardKind& kind) {
    // Without the check for an empty name, an empty search text would return kNoTimer.
    return !kind.nameInStory.empty() && Engine::ToLower(kind.nameInStory) == Engine::ToLower(nameInStory);
  };
  const auto kind = std::ranges::find_if(kKinds, isIt);
  return kind != std::end(kKinds) ? kind : nullptr;
}

}  // namespace Vantorel::RenovationGame
