#pragma once

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/core/state/TutorialSO.h"

namespace HiddenObject {

// Duration of the flashlight booster in the level with its tutorial, in seconds.
inline constexpr int FLASHLIHT_TUTORIAL_DURATION = 12;

// Returns for how many seconds a booster works. `tutorialOfCurrentLevel` is the tutorial of the current
// level, or NONE if the level has no tutorial. The time booster has an immediate effect, so its duration is
// 0.
int BoosterDuration(PowerUpType booster, const ConfApi& configuration, TutLevel tutorialOfCurrentLevel);

}  // namespace HiddenObject
