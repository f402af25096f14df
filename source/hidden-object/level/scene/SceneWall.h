#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject {

// Wall panels that fill the play area where the picture of a level doesn't cover it.
class SceneWall : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> left, right, top, bottom;
  FIELDS(left, right, top, bottom)

  // Arranges the panels around the picture, which is in the middle of the view.
  void FillSpaceAroundPicture(Engine::Vec2 viewSize, Engine::Vec2 pictureSize);
};

}  // namespace HiddenObject
