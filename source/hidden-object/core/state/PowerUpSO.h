#pragma once

#include "hidden-object/core/player/Api.h"

namespace HiddenObject {

// A type of booster, with access to the number that the player owns. This number is stored only in the
// player's data, so a PowerUpSO can be created wherever it is needed: PowerUpSO{PowerUpType::HINT}.count().
struct PowerUpSO {
  PowerUpType type = PowerUpType::HINT;

  int count() const { return metagame::Api::GetBoosterCount(type); }
  void SaveCount(int numberOwnedByPlayer) const {
    metagame::Api::SaveBoosterCount(type, numberOwnedByPlayer);
  }
  int getIntValue() const { return count(); }
};

}  // namespace HiddenObject
