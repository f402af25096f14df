#pragma once

#include "hidden-object/core/player/Api.h"

namespace HiddenObject {

// A booster and how many of it the player has. The count lives in the player's record alone, so this is a
// plain value: PowerUpSO{PowerUpType::HINT}.count().
struct PowerUpSO {
  PowerUpType type = PowerUpType::HINT;

  int count() const { return metagame::Api::GetBoosterCount(type); }
  void SetCount(int count) const { metagame::Api::SaveBoosterCount(type, count); }
  int getIntValue() const { return count(); }
};

}  // namespace HiddenObject
