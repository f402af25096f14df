#pragma once

#include "hidden-object/level/scene/SceneView.h"

namespace HiddenObject {

// For effects that must be visible in front of the darkness of the NIGHT mode. It moves its node from the
// level's picture into SceneView::overlay. The overlay is not zoomed together with the picture, so this
// component copies the picture's position and scale to the node in each frame.
class OverTheDark : public Engine::Widget {
 private:
  void OnCreate() override;
  void OnLateFrame() override;

  Engine::Ref<SceneView> scene_;
};

}  // namespace HiddenObject
