#pragma once

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"

// What a new player begins with.
namespace HiddenObject::FirstRun {

// True only the first time that it is asked on this device.
bool IsFirstOnThisDevice();

UserDataVO NewRecord(const ConfApi& conf);
// Never lowers one: a museum's save may hold balances though it has no record of ours.
void GiveStartBalances(const ConfApi& conf);
void ResetSharedState();

}  // namespace HiddenObject::FirstRun
