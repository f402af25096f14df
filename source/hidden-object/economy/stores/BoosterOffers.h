#pragma once

#include "game-bridge/UserDataVO.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

// Some boosters must be unlocked for coins, in the window BoosterPicker, before the player can use them.
struct BoosterLock {
  // The member of the player's data that is true when the booster is unlocked.
  bool Vantorel::RenovationGame::UserDataVO::* unlockedMember;
  ConfKey<int> price;

  bool IsUnlockedIn(const Vantorel::RenovationGame::UserDataVO& playerData) const {
    return playerData.*unlockedMember;
  }
  void UnlockIn(Vantorel::RenovationGame::UserDataVO& playerData) const { playerData.*unlockedMember = true; }
};

// The text and the price of a booster that the stores sell. `lock` is set if the player must unlock it first.
struct BoosterSaleInfo {
  Desc desc;
  ConfKey<int> basePrice;
  std::optional<BoosterLock> lock;
};

// Throws std::out_of_range for a type that the stores don't sell.
const BoosterSaleInfo& SaleInfoOf(PowerUpType boosterType);
// Returns the name of the sprite with the booster's large picture.
std::string PictureNameOf(PowerUpType type);

// An offer in the booster store: some boosters for coins, or one booster for watching an advertisement.
struct BoosterOffer {
  int amount = 1, cost = 0;
  int discount = 0;  // percent
  bool isForWatchingAd = false;
};

// Returns the booster store's four offers for this type, sorted by the number of boosters.
std::array<BoosterOffer, 4> BoosterOffersFor(PowerUpType boosterType, const ConfApi& configuration);

}  // namespace HiddenObject
