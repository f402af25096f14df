#pragma once

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"

// The initial data and balances of a new player.
namespace HiddenObject::FirstRun {

// Returns true only when it is called for the first time on this device.
bool IsFirstRunOnDevice();

UserDataVO CreateNewPlayerRecord(const ConfApi& configuration);
// Raises energy and coins to their initial values. Higher balances are kept, because the player can already
// have earned coins or energy in the museum, the other part of the game.
void GiveInitialCoinsAndEnergy(const ConfApi& configuration);
void ResetLevelAndTutorialState();

}  // namespace HiddenObject::FirstRun
