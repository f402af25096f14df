#pragma once

#include "engine/base/Fields.h"

namespace Vantorel::RenovationGame {

// Level records and preferences hold these as numbers.
enum class PlayMode {
  UNSET = -2,
  DEFAULT = -1,
  AUTOMATIC = -1,
  NORMAL = 0,
  SHADOW,
  TEXT,
  MIRROR,
  UPSIDE_DOWN,
  BACKWARD,
  ANAGRAM,
  MIXED,
  SWITCH,
  HUNT,
  NIGHT,
  RACE,
  INVISIBLE_INK,
};
ENUM_NAMES(PlayMode, UNSET, DEFAULT, NORMAL, SHADOW, TEXT, MIRROR, UPSIDE_DOWN, BACKWARD, ANAGRAM, MIXED,
           SWITCH, HUNT, NIGHT, RACE, INVISIBLE_INK)

// False for the markers, and for a number that names nothing.
constexpr bool IsPlayable(PlayMode mode) {
  return mode >= PlayMode::NORMAL && mode <= PlayMode::INVISIBLE_INK;
}

}  // namespace Vantorel::RenovationGame
