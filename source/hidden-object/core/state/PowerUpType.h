#pragma once

#include "engine/base/Fields.h"

namespace HiddenObject {

// The boosters, which help the player in a level. The last two are not real boosters, and the player can't
// own them. They are in this list because they have tutorials and explanations like boosters.
enum class PowerUpType {
  HINT,
  SCANNER,
  TIME,
  PINBALL,
  XRAY,
  FLASHLIGHT,
  KEYS,
  MAXBONUS,
  WATCH_AD,
  BONUS_METER
};
ENUM_NAMES(PowerUpType, HINT, SCANNER, TIME, PINBALL, XRAY, FLASHLIGHT, KEYS, MAXBONUS, WATCH_AD, BONUS_METER)

}  // namespace HiddenObject
