#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// Shared<AltCurrency>(): a token of the season, which some things in the tray carry.
struct AltCurrency {
  bool enabled = false;
  int val = 0;  // how many have been collected
  Engine::SpriteRef icon;
  std::string label;

  int getIntValue() const { return val; }
};

}  // namespace HiddenObject
