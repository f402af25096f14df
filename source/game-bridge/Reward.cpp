#include "game-bridge/Reward.h"

#include <algorithm>

namespace Vantorel::RenovationGame {
namespace {

using namespace RewardType;

constexpr RewardKind kKinds[]{
    {kCoins, "goods/coins-2", "Coins", ""},
    {kEnergy, "goods/energy-1", "Energy", ""},
    {kHint, "goods/hint", "Hint", ""},
    {kScanner, "goods/scanner", "Scanner", ""},
    {kFlashlight, "goods/flashlight", "Flashlight", ""},
    {kKeys, "goods/keys", "Keys", ""},
    {kMaxBonus, "goods/maxBonus", "Max Bonus", ""},
    {kExtraTime, "goods/time", "Extra Time", ""},
    {kPinball, "goods/pinball", "Pinball", ""},
    {kXRay, "goods/xray", "X-Ray", ""},
    {kUnlimitedEnergy, "goods/unlimited-energy", "Unlimited Energy", " h"},
    {kNoTimer, "goods/no-timer", "No Timer", " levels"},
    {kFurniture, "goods/furniture", "Custom Décor", ""},
    {kStars, "icons/star-big", "Stars", ""},
};
constexpr RewardKind kUnknown{"", nullptr, "", ""};

}  // namespace

const RewardKind& KindOf(std::string_view type) {
  const auto kind = std::ranges::find(kKinds, type, &RewardKind::type);
  return kind != std::end(kKinds) ? *kind : kUnknown;
}

}  // namespace Vantorel::RenovationGame
