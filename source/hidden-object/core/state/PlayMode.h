#pragma once

#include <array>

#include "engine/base/Fields.h"

namespace HiddenObject {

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

// In English, to be translated when shown.
struct Desc {
  const char* title;
  const char* subtitle;
};

// These two take playable modes only.
const Desc& DescOf(PlayMode mode);
// From 1 to 12.
int Difficulty(PlayMode mode);

// The tiers of the hard-mode reel. Between two tiers it takes the leading entries of the next.
namespace Consts {

using enum PlayMode;
inline constexpr std::array EasyPlayModes{NORMAL, HUNT};
inline constexpr std::array DifficultPlayModes{MIRROR, UPSIDE_DOWN, RACE, NIGHT};
inline constexpr std::array VeryDifficultPlayModes{SHADOW, TEXT, MIXED, SWITCH};
inline constexpr std::array UltraDifficultPlayModes{BACKWARD, INVISIBLE_INK, ANAGRAM};
inline constexpr std::array NightPlayModes{NIGHT};

}  // namespace Consts

}  // namespace HiddenObject
