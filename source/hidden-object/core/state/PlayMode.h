#pragma once

#include <array>

#include "game-bridge/PlayMode.h"

namespace HiddenObject {

using Vantorel::RenovationGame::IsPlayable;
using Vantorel::RenovationGame::PlayMode;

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
