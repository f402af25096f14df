#pragma once

#include "hidden-object/economy/stores/AvailabilityTimer.h"
#include "hidden-object/economy/stores/BoosterOffers.h"
#include "hidden-object/economy/stores/StoreCard.h"

namespace HiddenObject {

// The card of one of the booster store's four offers.
class BoosterStoreItem : public StoreCard, public BoosterOffer {
 public:
  size_t itemPosition = 0;
  // Additional pictures of the booster, behind the main picture. They are visible if the offer contains more
  // than one booster.
  std::vector<Engine::Ref<Engine::Image>> copies;
  Engine::Ref<Engine::Image> bgImage;
  Engine::Ref<AvailabilityTimer> timer;
  // After the player has received the item for watching an advertisement, the item is disabled for this time,
  // or until the player opens this page of the booster store again.
  int cooldownSeconds = 0;
  FIELDS(itemPosition, copies, bgImage, timer, cooldownSeconds)

  PowerUpType type = PowerUpType::HINT;
  bool isOn = true, free = false;
  // Raised after each tap on this item's button, but only while `isOn` is true.
  Engine::Event<> btnEvent;

  void SetUpBtnType(PowerUpType powerUpType);
  void disableWatchAd();

  // These two functions are for the tutorial about the booster store.
  void setFree();
  void ToggleForTutorial(bool acceptsTaps) { isOn = acceptsTaps; }

 private:
  void OnTapped() override;
  void SetOffer(const BoosterOffer& offer) { static_cast<BoosterOffer&>(*this) = offer; }
  void ShowAmount(int numberOfBoosters);
  void enableOffer();
  void SetAvailable(bool available);
};

// A button for one kind of booster. The player chooses one before the store shows its offers.
class BoosterSelectorItem : public StoreCard {
 public:
  PowerUpType type = PowerUpType::HINT;
  FIELDS(type)

 private:
  void OnCreate() override;
};

}  // namespace HiddenObject
