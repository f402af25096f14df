/*
 * Gives the rest of the game plain functions for opening stores. The energy and coin stores open
 * through StoreLayer, and the offer and booster stores through BoosterStoreManager.
 */
#include "hidden-object/economy/stores/StoreLaunchers.h"

#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/economy/stores/BoosterStoreManager.h"
#include "hidden-object/economy/stores/CoinStore.h"
#include "hidden-object/economy/stores/EnergyStore.h"
#include "hidden-object/economy/stores/StoreLayer.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"

namespace HiddenObject::StoreLaunchers {

void ShowEnergyStore(RequiredLevel minimumPlayerLevel) {
  // With FirstLevelWithStores, a player at level 2 gets nothing and a player at level 3 gets the
  // store. None skips the level check.
  if (minimumPlayerLevel == RequiredLevel::None || metagame::Api::GetLevel() >= kFirstLevelWithStores)
    StoreLayer::OpenIfFree<EnergyStore>("energy");
}

EnergyStore& ShowEnergyStoreForTutorial() {
  // Open makes none of the checks of OpenIfFree, so there is always a store to return by
  // reference.
  auto& store = StoreLayer::Open<EnergyStore>("energy");
  store.Self().SetInteractable(false);
  return store;
}

bool IsEnergyStoreShowing() {
  return StoreLayer::IsShowing<EnergyStore>();
}

void ShowCoinStore() {
  StoreLayer::OpenIfFree<CoinStore>("coins");
}

void OpenOfferStore(Action onOfferStoreClosedCallback) {
  BoosterStoreManager::ShowOffersStore(OffersStore::LOCATION::META_SETTINGS, [=](OffersStore::OFFER_TYPE) {
    // The caller's callback runs before the museum's buttons are rearranged, so the new
    // arrangement can reflect what the callback changed.
    CallIfSet(onOfferStoreClosedCallback);
    MuseumScreens::RearrangeMetagameButtons();
  });
}

void ShowBoosterStoreFromMetagame() {
  BoosterStoreManager::ShowBoosterStore(std::nullopt);
}

}  // namespace HiddenObject::StoreLaunchers
