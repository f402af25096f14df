#pragma once

#include "hidden-object/level/scene/SceneView.h"

namespace HiddenObject {

// For effects that must be visible in front of the darkness of the NIGHT mode. It moves its node into the
// overlay of the picture, which isn't zoomed. There, it gives the node the same position and scale as the
// zoomed picture.
class OverTheDark : public Engine::Widget {
 private:
  void OnCreate() override;
  void OnLateFrame() override;

  Engine::Ref<SceneView> scene_;
};

}  // namespace HiddenObject
