#pragma once

#include "engine/space/Camera.h"

namespace Vantorel::Museum {

// Scales its node with the view, so that it keeps its size on the screen.
class CameraZoomScale : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::Camera> OrthographicCamera;  // without one, the main camera
  float SizeScale = 5;  // the size of the view at which the scale is the multiplier
  float ScaleMultiplier = 1;
  FIELDS(OrthographicCamera, SizeScale, ScaleMultiplier)

  float ScaleValue() const { return lastSize_ / SizeScale * ScaleMultiplier; }

 private:
  void OnFrame() override;

  float lastSize_ = -1;
};

}  // namespace Vantorel::Museum
