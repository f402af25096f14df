#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// A token of a seasonal event. In each level, some of the items to find give the player a token. Get this
// object with Shared<AltCurrency>().
struct AltCurrency {
  bool enabled = false;
  int val = 0;  // the number of collected tokens
  Engine::SpriteRef icon;
  std::string label;

  int getIntValue() const { return val; }
};

}  // namespace HiddenObject
