#pragma once

#include "hidden-object/level/rules/PlayContext.h"

namespace HiddenObject {

// Shows an advertisement after this level if the configuration requires one, and if the player hasn't paid
// for a game without advertisements.
void ShowInterstitialAd(const PlayContext& playedLevel);

}  // namespace HiddenObject
