#pragma once

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"

// The initial data and balances of a new player.
namespace HiddenObject::FirstRun {

// Returns true only when it is called for the first time on this device.
bool IsFirstRunOnDevice();

UserDataVO CreateNewPlayerRecord(const ConfApi& configuration);
// Raises energy and coins to their initial values. Higher balances are kept: a player who has only used the
// museum can already have earned some.
void GiveInitialCoinsAndEnergy(const ConfApi& configuration);
void ResetLevelAndTutorialState();

}  // namespace HiddenObject::FirstRun
