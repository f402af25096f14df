#include "hidden-object/core/later/Stores.h"

#include "hidden-object/core/levels/AssetsManager.h"

namespace HiddenObject {

bool Stores::noAdsActive() const {
  return AssetsManager::Instance().UserData.RemoveAds;
}

void Stores::showBoosterPicker(PowerUpType, int, std::function<void(int)> onPicked) {
  constexpr int kFirstReserveSlot = 3, kReserveSlots = 3;
  onPicked(kFirstReserveSlot + picks_++ % kReserveSlots);
}

}  // namespace HiddenObject
