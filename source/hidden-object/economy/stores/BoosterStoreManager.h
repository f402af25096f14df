#pragma once

#include "hidden-object/core/state/BoosterSlots.h"
#include "hidden-object/economy/stores/BoosterPicker.h"
#include "hidden-object/economy/stores/OffersStore.h"

namespace HiddenObject {

// Opens the stores that a level leads to, when the player is free for them. Callbacks come when the window
// has gone, so hand in Guarded ones.
struct BoosterStoreManager {
  // Without a type it is opened from the settings, and the player chooses one.
  static void ShowBoosterStore(std::optional<PowerUpType> type, Action onBoosterAction = {},
                               const BoosterSlots& slots = {});
  // For the button that has that type. Calls back at once when another is picked, with the slot of that one.
  static void showBoosterPicker(PowerUpType type, const BoosterPicker::Reserve& reserve,
                                std::function<void(int)> onPicked);
  static void ShowOffersStore(OffersStore::LOCATION location,
                              std::function<void(OffersStore::OFFER_TYPE)> onStoreClosePurchased = {});
};

}  // namespace HiddenObject
