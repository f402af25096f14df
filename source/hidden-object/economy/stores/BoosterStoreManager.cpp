/*
 * Opens three kinds of store windows through StoreLayer and then hands each its data. The fields
 * are set after OpenIfFree has returned, so code that runs during the window's creation still sees
 * their defaults.
 */
#include "hidden-object/economy/stores/BoosterStoreManager.h"

#include "hidden-object/economy/stores/BoosterStore.h"
#include "hidden-object/economy/stores/StoreLayer.h"

namespace HiddenObject {

void BoosterStoreManager::ShowBoosterStore(std::optional<PowerUpType> type, Action onBoosterAction,
                                           const BoosterSlots& slots) {
  auto* store = StoreLayer::OpenIfFree<BoosterStore>("boosters", onBoosterAction);
  if (!store) return;
  store->slots = slots;
  store->fromSettings = !type;
  if (!type) return GameAnalytics::BoosterStoreOpenedFromSettings();
  store->type = *type;
  GameAnalytics::BoosterStoreOpened(*type);
}

void BoosterStoreManager::showBoosterPicker(PowerUpType type, const BoosterPicker::Reserve& reserve,
                                            std::function<void(int)> onPicked) {
  auto* picker = StoreLayer::OpenIfFree<BoosterPicker>("picker");
  if (!picker) return;
  picker->reserve = reserve;
  picker->onPicked = std::move(onPicked);
  GameAnalytics::BoosterPickerOpened(type);
}

void BoosterStoreManager::ShowOffersStore(
    OffersStore::LOCATION location, std::function<void(OffersStore::OFFER_TYPE)> onStoreClosePurchased) {
  auto* store = StoreLayer::OpenIfFree<OffersStore>("offers");
  // The value-initialised type is CANCEL, the first enumerator, so the caller learns that nothing
  // was bought.
  if (!store) return CallIfSet(onStoreClosePurchased, OffersStore::OFFER_TYPE());
  store->location = location;
  // offerType is read only on closing, because a purchase sets it long after this subscription is
  // made.
  store->onClosed.Subscribe(*StoreLayer::Instance(), [store, onStoreClosePurchased] {
    CallIfSet(onStoreClosePurchased, store->offerType);
  });
}

}  // namespace HiddenObject
