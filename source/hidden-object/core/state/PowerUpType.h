#pragma once

#include "engine/base/Fields.h"

namespace HiddenObject {

// The boosters. The last two are only taught and explained like them; nobody owns any.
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
