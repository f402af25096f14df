#pragma once

#include "engine/canvas/Image.h"

namespace HiddenObject::sfx {

// A ray of light. It makes the image on the same node brighter and darker again and again. The left and right
// sides of the image change with a short delay between them. The image is invisible until Shine() is called.
class RayLight : public Engine::Widget {
 public:
  void Shine(float minAlpha, float maxAlpha, double secondsPerFade, double rightEdgeDelaySeconds);

 private:
  void OnCreate() override { SetEdgeAlphas(0, 0); }
  void SetEdgeAlphas(float left, float right);

  float leftAlpha_ = 0, rightAlpha_ = 0;
};

}  // namespace HiddenObject::sfx
