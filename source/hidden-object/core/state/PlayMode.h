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

// The play modes, grouped by difficulty. A slot machine selects the play mode of a hard level. At first, it
// contains only the modes in DifficultPlayModes. As the player advances, the modes in VeryDifficultPlayModes
// are added one after the other, and then those in UltraDifficultPlayModes.
namespace Consts {

using enum PlayMode;
inline constexpr std::array EasyPlayModes{NORMAL, HUNT};
inline constexpr std::array DifficultPlayModes{MIRROR, UPSIDE_DOWN, RACE, NIGHT};
inline constexpr std::array VeryDifficultPlayModes{SHADOW, TEXT, MIXED, SWITCH};
inline constexpr std::array UltraDifficultPlayModes{BACKWARD, INVISIBLE_INK, ANAGRAM};
inline constexpr std::array NightPlayModes{NIGHT};

}  // namespace Consts

}  // namespace HiddenObject
