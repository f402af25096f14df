#include "hidden-object/economy/stores/BoosterStoreManager.h"

#include "hidden-object/economy/stores/BoosterStore.h"
#include "hidden-object/economy/stores/StoreLayer.h"

namespace HiddenObject {

void BoosterStoreManager::ShowBoosterStore(std::optional<PowerUpType> type, Action onBoosterAction,
                                           const BoosterSlots& slots) {
  StoreLayer& layer = *StoreLayer::Instance();
  if (layer.IsShowing<BoosterStore>()) return;
  auto& store = layer.Open<BoosterStore>("boosters", std::move(onBoosterAction));
  store.slots = slots;
  store.fromSettings = !type;
  if (!type) return FA::BoosterStoreOpenedFromSettings();
  store.type = *type;
  FA::BoosterStoreOpened(*type);
}

void BoosterStoreManager::showBoosterPicker(PowerUpType type, const BoosterPicker::Reserve& reserve,
                                            std::function<void(int)> onPicked) {
  StoreLayer& layer = *StoreLayer::Instance();
  if (layer.IsShowing<BoosterPicker>()) return;
  auto& picker = layer.Open<BoosterPicker>("picker");
  picker.reserve = reserve;
  picker.onPicked = std::move(onPicked);
  FA::BoosterPickerOpened(type);
}

void BoosterStoreManager::ShowOffersStore(
    OffersStore::LOCATION location, std::function<void(OffersStore::OFFER_TYPE)> onStoreClosePurchased) {
  StoreLayer& layer = *StoreLayer::Instance();
  if (layer.IsShowing<OffersStore>()) return;
  auto& store = layer.Open<OffersStore>("offers");
  store.location = location;
  store.onClosed.Subscribe(
      layer, [&store, onStoreClosePurchased] { CallIfSet(onStoreClosePurchased, store.offerType); });
}

}  // namespace HiddenObject
