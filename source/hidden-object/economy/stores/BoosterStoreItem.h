#pragma once

#include "hidden-object/economy/stores/AvailabilityTimer.h"
#include "hidden-object/economy/stores/BoosterOffers.h"
#include "hidden-object/economy/stores/StoreCard.h"

namespace HiddenObject {

// One of the booster store's four offers.
class BoosterStoreItem : public StoreCard, public BoosterOffer {
 public:
  size_t itemPosition = 0;
  // They lie behind the picture of a pack.
  std::vector<Engine::Ref<Engine::Image>> copies;
  Engine::Ref<Engine::Image> bgImage;
  Engine::Ref<AvailabilityTimer> timer;
  int cooldownSeconds = 0;  // after an advertisement
  FIELDS(itemPosition, copies, bgImage, timer, cooldownSeconds)

  PowerUpType type = PowerUpType::HINT;
  bool isOn = true, free = false;
  // After every tap that it has taken.
  Engine::Event<> btnEvent;

  void SetUpBtnType(PowerUpType powerUpType);
  void disableWatchAd();

  // For the lesson.
  void setFree();
  void ToggleForTutorial(bool on) { isOn = on; }

 private:
  void OnTapped() override;
  void enableOffer();
  void ShowAvailable(bool available);
};

// One kind of booster to choose, before its offers are shown.
class BoosterSelectorItem : public StoreCard {
 public:
  PowerUpType type = PowerUpType::HINT;
  FIELDS(type)

 private:
  void OnCreate() override;
};

}  // namespace HiddenObject
