#pragma once

#include "engine/scene/Template.h"

namespace HiddenObject {

// The templates of the flying objects, and the number and timing (in seconds) of the coins.
struct FlightKit {
  enum class Type3D { COIN, BOLT, STAR };

  std::shared_ptr<const Engine::Template> Coin3D, Star3D, Bolt3D, coinTrails;
  int numInstances = 7;
  double itemDuration = 0.2, fadeSpeed = 0.2;
};

ENUM_NAMES(FlightKit::Type3D, COIN, BOLT, STAR)

}  // namespace HiddenObject
