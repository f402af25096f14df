#pragma once

#include "engine/base/Fields.h"

namespace Vantorel::RenovationGame {

// The ways to play a level. Level files and preferences contain the numbers, so they must not change.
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

// Returns whether this is a real play mode, and not a special value, such as UNSET, or an unknown number.
constexpr bool IsPlayable(PlayMode mode) {
  return mode >= PlayMode::NORMAL && mode <= PlayMode::INVISIBLE_INK;
}

}  // namespace Vantorel::RenovationGame
