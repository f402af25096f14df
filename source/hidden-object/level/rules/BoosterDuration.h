#pragma once

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/core/state/TutorialSO.h"

namespace HiddenObject {

// Seconds of the flashlight on the level that teaches it.
inline constexpr int FLASHLIHT_TUTORIAL_DURATION = 12;

// For how many seconds a booster works; 0 for the one that is done at once.
int BoosterDuration(PowerUpType type, const ConfApi& conf, TutLevel tutLevel);

}  // namespace HiddenObject
