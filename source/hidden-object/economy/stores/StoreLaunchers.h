#pragma once

#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

class EnergyStore;

// Functions that open the stores, for example when the player taps a button in the museum.
namespace StoreLaunchers {

// Before this level, the HUD has no buttons for the stores. The museum's settings can still open them, and
// the coin store opens when the player has too few coins for a purchase.
constexpr int kFirstLevelWithStores = 3;

enum class RequiredLevel { None, FirstLevelWithStores };
// Opens the energy store if the player has reached the required level. Does nothing if the store is already
// open or something must not be interrupted, such as the start of a level.
void ShowEnergyStore(RequiredLevel minimumPlayerLevel);
// Opens an energy store that ignores taps. The tutorial shows its own offer on top of the store and closes
// the store at the end.
EnergyStore& ShowEnergyStoreForTutorial();
bool IsEnergyStoreShowing();

// Opens the coin store, even before the player has reached kFirstLevelWithStores.
void ShowCoinStore();
void OpenOfferStore(Action onOfferStoreClosedCallback = {});
void ShowBoosterStoreFromMetagame();

}  // namespace StoreLaunchers

}  // namespace HiddenObject
