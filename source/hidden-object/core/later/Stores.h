#pragma once

#include <functional>
#include <string>

#include "engine/base/Fields.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

// Where the player buys things: Shared<Stores>(). This one has no stores, and whoever waits for one to close
// is answered at once; one that has them derives from it and is provided in its place.
class Stores {
 public:
  using Closed = std::function<void()>;
  // From where the offers are opened, and what was bought there.
  enum class LOCATION { META_SETTINGS, CORE_SETTINGS, TIMER_ICO, TIME_OUT };
  enum class Purchased { CANCEL, REMOVE_ADS, REMOVE_TIMER, BUNDLE };

  virtual ~Stores() = default;

  // Buttons that only open a store are hidden while there are none.
  virtual bool AreAvailable() const { return false; }
  // No interstitials are to be shown.
  virtual bool noAdsActive() const;

  // The trigger says from where, such as "time_out".
  virtual void ShowCoinStore(const std::string& /*trigger*/, Closed onClosed = {}) { Answer(onClosed); }
  // At any level, unlike the one above.
  virtual void ShowCoinStoreFromMetagame(Closed onClosed) { Answer(onClosed); }
  // Unlimited energy that is bought there goes to EnergyManager::turnOnUnlimitedEnergyViaEnergyStore.
  virtual void ShowEnergyStore(Closed onClosed = {}) { Answer(onClosed); }
  virtual void ShowEnergyStoreForTutorial(Closed onClosed = {}) { Answer(onClosed); }
  // For a slot of the level's boosters; -1 from the settings.
  virtual void ShowBoosterStore(int /*idx*/, Closed onClosed = {}) { Answer(onClosed); }
  virtual void ShowOffersStore(LOCATION, std::function<void(Purchased)> onClosed = {}) {
    if (onClosed) onClosed(Purchased::CANCEL);
  }
  virtual void ShowNoAdsSpecialOffer(bool /*showingPreAdsPanel*/, Closed onClosed) { Answer(onClosed); }
  // Offers other boosters for that slot; calls back only if one is picked, with the slot to swap with.
  // This one picks the reserve's slots in turn, which brings every booster round to the button.
  virtual void showBoosterPicker(PowerUpType, int idx, std::function<void(int pickedIdx)> onPicked);

 private:
  static void Answer(const Closed& closed) {
    if (closed) closed();
  }

  int picks_ = 0;
};

ENUM_NAMES(Stores::LOCATION, META_SETTINGS, CORE_SETTINGS, TIMER_ICO, TIME_OUT)

}  // namespace HiddenObject
