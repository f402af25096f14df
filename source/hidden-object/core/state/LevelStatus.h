#pragma once

#include "engine/base/Fields.h"

namespace HiddenObject {

// The state of an attempt at a level.
enum class LevelStatus { LEVEL_COMPLETE, IN_PROGRESS, GAME_OVER };
ENUM_NAMES(LevelStatus, LEVEL_COMPLETE, IN_PROGRESS, GAME_OVER)

}  // namespace HiddenObject
