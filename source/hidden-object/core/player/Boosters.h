#pragma once

#include <array>
#include <optional>
#include <string_view>

#include "game-bridge/UserDataVO.h"
#include "hidden-object/core/config/ConfKeys.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

// Properties of a booster that the player can own.
struct Booster {
  using Record = Vantorel::RenovationGame::UserDataVO;

  PowerUpType type;
  int Record::* count;
  const char* name;  // the museum's story files use this name to give boosters as rewards
  const char* icon;  // the name of a sprite
  ConfKey<int> countAtStart;
};

// In the order of the enumeration PowerUpType.
inline constexpr std::array<Booster, 8> kBoosters{{
    {PowerUpType::HINT, &Booster::Record::NumHints, "hint", "icons/hint", Conf::numHints},
    {PowerUpType::SCANNER, &Booster::Record::NumScanners, "scanner", "boosters/scanner",
     Conf::numOfScannerPowerUps},
    {PowerUpType::TIME, &Booster::Record::NumTimes, "time", "icons/clock", Conf::numTimes},
    {PowerUpType::PINBALL, &Booster::Record::NumPinballs, "pinball", "icons/shake", Conf::numOfPinbals},
    {PowerUpType::XRAY, &Booster::Record::NumXRays, "xray", "icons/x-ray", Conf::numOfXrays},
    {PowerUpType::FLASHLIGHT, &Booster::Record::NumFlashlights, "flashlight", "icons/flashlight",
     Conf::numOfFlashLights},
    {PowerUpType::KEYS, &Booster::Record::NumKeys, "keys", "icons/key", Conf::numOfKeys},
    {PowerUpType::MAXBONUS, &Booster::Record::NumMaxBoosts, "maxBonus", "icons/trophy", Conf::maxBonusCount},
}};
static_assert(
    [] {
      size_t types = 0;
      VisitEnum(PowerUpType(), [&](auto...) { ++types; });
      return types;
    }() == kBoosters.size() + 2,
    "Add a new booster to kBoosters and to all other places that mention PINBALL");

// Returns null for WATCH_AD and BONUS_METER, which the player can't own.
constexpr const Booster* BoosterOf(PowerUpType boosterType) {
  const auto index = static_cast<size_t>(boosterType);
  return index < kBoosters.size() ? &kBoosters[index] : nullptr;
}

}  // namespace HiddenObject
