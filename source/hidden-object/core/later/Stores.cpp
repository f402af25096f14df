/*
 * Answers for the stores without opening any.
 */
#include "hidden-object/core/later/Stores.h"

#include "hidden-object/core/player/PlayerRecord.h"

namespace HiddenObject {

bool Stores::noAdsActive() const {
  return PlayerRecord::Instance().Get().RemoveAds;
}

void Stores::showBoosterPicker(PowerUpType, int, std::function<void(int)> onPicked) {
  constexpr int kFirstReserveSlot = 3, kReserveSlots = 3;
  // Successive calls return slots 3, 4, 5 and then 3 again, whatever booster was asked for.
  onPicked(kFirstReserveSlot + picks_++ % kReserveSlots);
}

}  // namespace HiddenObject
