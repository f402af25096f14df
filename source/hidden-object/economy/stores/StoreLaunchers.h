#pragma once

#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

class EnergyStore;

// Functions that open the energy store, and the other stores for the museum's buttons and settings.
namespace StoreLaunchers {

// Before this level, the HUD has no buttons for the stores. The museum's settings can still open them, and
// the coin store opens when the player has too few coins for a purchase.
constexpr int kFirstLevelWithStores = 3;

// Opens the energy store, unless it is already open or another window must not be interrupted. If
// `atAnyLevel` is false, the store stays closed before kFirstLevelWithStores.
void ShowEnergyStore(bool atAnyLevel);
// Opens an energy store that ignores taps. The tutorial shows its own offer on top of the store and closes
// the store at the end.
EnergyStore& ShowEnergyStoreForTutorial();
bool IsEnergyStoreShowing();

// Opens the coin store, at any level.
void ShowCoinStore();
void OpenOfferStore(Action onOfferStoreClosedCallback = {});
void ShowBoosterStoreFromMetagame();

}  // namespace StoreLaunchers

}  // namespace HiddenObject
