#pragma once

#include "hidden-object/level/rules/PlayContext.h"

namespace HiddenObject {

// Shows the advertisement between two levels, if one is due after this level and the player hasn't bought
// them off.
void ShowInterstitialAd(const PlayContext& played);

}  // namespace HiddenObject
