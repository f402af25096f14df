#pragma once

#include "hidden-object/core/state/BoosterSlots.h"
#include "hidden-object/economy/stores/BoosterPicker.h"
#include "hidden-object/economy/stores/OffersStore.h"

namespace HiddenObject {

// Opens the stores that the player can reach from a level. A store doesn't open if it is already open, or
// while something must not be interrupted, such as the start of a level. The callbacks can be called after
// the caller was destroyed. So wrap them in Guarded(), which skips them in this case.
struct BoosterStoreManager {
  // Opens the booster store for this type. Without a type, the player first chooses one. `onBoosterAction`
  // is called when the store has closed, or immediately if it can't open.
  static void ShowBoosterStore(std::optional<PowerUpType> type, Action onBoosterAction = {},
                               const BoosterSlots& slots = {});
  // Opens a window in which the player replaces the booster of a button. `type` is the button's present
  // booster, and `reserve` contains the boosters without a button. When the player picks one of them,
  // `onPicked` is called with the number of its slot (see BoosterSlots): 3 for the first booster in
  // `reserve`, 4 for the second and 5 for the third. The window is still open at that moment.
  static void showBoosterPicker(PowerUpType type, const BoosterPicker::Reserve& reserve,
                                std::function<void(int)> onPicked);
  static void ShowOffersStore(OffersStore::LOCATION location,
                              std::function<void(OffersStore::OFFER_TYPE)> onStoreClosePurchased = {});
};

}  // namespace HiddenObject
