/*
 * Opens each store together with a callback that unlocks the museum when the store closes. The
 * coin, offer and booster stores also lock it beforehand, while the energy store expects its
 * caller to have done so.
 */
#include "hidden-object/presentation/museum-side/StoreLaunchers.h"

#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"

namespace HiddenObject::StoreLaunchers {

using namespace Engine;
using MuseumScreens::LockMetagameCameraMovement;

namespace {

constexpr int kFirstLevelWithEnergyStore = 3;
constexpr int kNoBoosterSelected = -1;

struct EnergyStoreState {
  bool showing = false;
};

// Before the store opens, since it may answer at once.
void LockCamera() {
  LockMetagameCameraMovement(true);
}
void UnlockCamera() {
  LockMetagameCameraMovement(false);
}

}  // namespace

// Here the locking is left to whoever asks, since a level opens this store too.
void ShowEnergyStore(bool fromMetaGameSettings) {
  // At level 2, a request from the museum is refused because 2 < 3, but one from the settings
  // passes this test.
  const bool tooEarly = !fromMetaGameSettings && metagame::Api::GetLevel() < kFirstLevelWithEnergyStore;
  if (tooEarly || Shared<GameSO>().gameTransitioning) return;
  // Sets the flag and tests its old value in one step. This must come after the checks above: only
  // the closing callback clears the flag, so a refused request that had set it would block the
  // store from then on.
  if (std::exchange(Shared<EnergyStoreState>().showing, true)) return;
  Shared<Stores>().ShowEnergyStore([] {
    Shared<EnergyStoreState>().showing = false;
    UnlockCamera();
  });
}

void ShowCoinStore() {
  LockCamera();
  Shared<Stores>().ShowCoinStoreFromMetagame(UnlockCamera);
}

void OpenOfferStore(Stores::Closed onOfferStoreClosedCallback) {
  LockCamera();
  Shared<Stores>().ShowOffersStore(Stores::LOCATION::META_SETTINGS, [=](Stores::Purchased) {
    // Runs before the buttons are updated, so they already reflect what the caller changes here.
    if (onOfferStoreClosedCallback) onOfferStoreClosedCallback();
    UnlockCamera();
    MuseumScreens::RearrangeMetagameButtons();
  });
}

void ShowBoosterStoreFromMetagame() {
  LockCamera();
  Shared<Stores>().ShowBoosterStore(kNoBoosterSelected, UnlockCamera);
}

}  // namespace HiddenObject::StoreLaunchers
