#pragma once

#include <array>

#include "game-bridge/PlayMode.h"

namespace HiddenObject {

using Vantorel::RenovationGame::IsPlayable;
using Vantorel::RenovationGame::PlayMode;

// The title and the description of a play mode, in English. Translate them before they are shown.
struct Desc {
  const char* title;
  const char* subtitle;
};

// These two functions must be called only if IsPlayable(mode) is true.
const Desc& DescriptionOf(PlayMode mode);
// Returns a number from 1 (easy) to 12.
int Difficulty(PlayMode mode);

// The play modes, grouped by difficulty. The slot machine that selects the play mode of a hard level
// gradually gets the modes of the harder groups as the player advances. They are added in the order of these
// lists.
namespace Consts {

using enum PlayMode;
inline constexpr std::array EasyPlayModes{NORMAL, HUNT};
inline constexpr std::array DifficultPlayModes{MIRROR, UPSIDE_DOWN, RACE, NIGHT};
inline constexpr std::array VeryDifficultPlayModes{SHADOW, TEXT, MIXED, SWITCH};
inline constexpr std::array UltraDifficultPlayModes{BACKWARD, INVISIBLE_INK, ANAGRAM};
inline constexpr std::array NightPlayModes{NIGHT};

}  // namespace Consts

}  // namespace HiddenObject
