#pragma once

#include "hidden-object/core/later/Stores.h"

// Opens the stores for the museum's buttons and settings, and keeps its camera still while one is open.
namespace HiddenObject::StoreLaunchers {

// Not twice, nor while a level is just beginning; early in the game only from the settings.
void ShowEnergyStore(bool fromMetaGameSettings);
void ShowCoinStore();
void OpenOfferStore(Stores::Closed onOfferStoreClosedCallback = {});
void ShowBoosterStoreFromMetagame();

}  // namespace HiddenObject::StoreLaunchers
