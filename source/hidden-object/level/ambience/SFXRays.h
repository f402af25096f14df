#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject::sfx {

// Light that falls into the scene. Each child is a place that it may come from, with two rays.
class SFXRays : public Engine::Widget {
 public:
  float minAlpha = 0.15f, maxAlpha = 0.45f;
  double duration = 1.6, delay1 = 0.45, delay2 = 0.35, delayBetweenRays = 0.85;
  FIELDS(minAlpha, maxAlpha, duration, delay1, delay2, delayBetweenRays)

  // By the child's name; any other shows nothing.
  void Show(const std::string& option);
};

}  // namespace HiddenObject::sfx
