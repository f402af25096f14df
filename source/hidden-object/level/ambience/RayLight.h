#pragma once

#include "engine/canvas/Image.h"

namespace HiddenObject::sfx {

// Lets the image beside it swell and fade, its two sides a little out of step. It is unseen until then.
class RayLight : public Engine::Widget {
 public:
  void Shine(float minAlpha, float maxAlpha, double duration, double delay);

 private:
  void OnCreate() override { SetAlphas(0, 0); }
  void SetAlphas(float main, float second);

  float main_ = 0, second_ = 0;
};

}  // namespace HiddenObject::sfx
