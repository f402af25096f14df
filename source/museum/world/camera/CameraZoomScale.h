#pragma once

#include "engine/space/Camera.h"

namespace Vantorel::Museum {

// Scales its node with the size of the camera's view, so that the node keeps its size on the screen.
class CameraZoomScale : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::Camera> OrthographicCamera;  // by default the main camera
  float SizeScale = 5;  // the camera size at which the node's scale is ScaleMultiplier
  float ScaleMultiplier = 1;
  FIELDS(OrthographicCamera, SizeScale, ScaleMultiplier)

  float ScaleValue() const { return lastSize_ / SizeScale * ScaleMultiplier; }

 private:
  void OnFrame() override;

  float lastSize_ = -1;
};

}  // namespace Vantorel::Museum
