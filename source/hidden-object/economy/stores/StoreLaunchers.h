#pragma once

#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

class EnergyStore;

// Opens the energy store, and the other stores for the museum's buttons and settings.
namespace StoreLaunchers {

// Until then only the museum's settings lead to stores, and buttons that cost more than the player has.
constexpr int kFirstLevelWithStores = 3;

// Not twice, nor while a level is just beginning.
void ShowEnergyStore(bool atAnyLevel);
// One that takes no taps: the lesson lays its own offer over it, and closes it.
EnergyStore& ShowEnergyStoreForTutorial();
bool IsEnergyStoreShowing();

// At any level.
void ShowCoinStore();
void OpenOfferStore(Action onOfferStoreClosedCallback = {});
void ShowBoosterStoreFromMetagame();

}  // namespace StoreLaunchers

}  // namespace HiddenObject
