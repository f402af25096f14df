#pragma once

#include "hidden-object/level/scene/SceneView.h"

namespace HiddenObject {

// For what must shine through the night: lives in the scene's overlay, but lies and zooms as its effects do.
class OverTheDark : public Engine::Widget {
 private:
  void OnCreate() override;
  void OnLateFrame() override;

  Engine::Ref<SceneView> scene_;
};

}  // namespace HiddenObject
