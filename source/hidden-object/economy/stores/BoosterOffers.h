#pragma once

#include "game-bridge/UserDataVO.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

// What the stores know of a booster that can be owned.
struct BoosterWare {
  // Those that the picker sells before they can be played with.
  struct Lock {
    bool Vantorel::RenovationGame::UserDataVO::* unlocked;
    ConfKey<int> price;
  };

  Desc desc;
  ConfKey<int> basePrice;
  std::optional<Lock> lock;
};

// Throws std::out_of_range for a type that nobody owns.
const BoosterWare& WareOf(PowerUpType type);
// The sprite of its large picture.
std::string PictureOf(PowerUpType type);

// So many boosters for coins, or one for an advertisement.
struct BoosterOffer {
  int amount = 1, cost = 0;
  int discount = 0;  // percent
  bool isWatch = false;
};

// From the smallest to the largest.
std::array<BoosterOffer, 4> OffersFor(PowerUpType type, const ConfApi& conf);

}  // namespace HiddenObject
