#pragma once

#include "engine/base/Fields.h"

namespace HiddenObject {

// How a play of a level has ended.
enum class LevelStatus { LEVEL_COMPLETE, IN_PROGRESS, GAME_OVER };
ENUM_NAMES(LevelStatus, LEVEL_COMPLETE, IN_PROGRESS, GAME_OVER)

}  // namespace HiddenObject
