#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject {

// The panelling of what a scene leaves bare of the play area.
class SceneWall : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> left, right, top, bottom;
  FIELDS(left, right, top, bottom)

  // Leaves that much in the middle free.
  void Surround(Engine::Vec2 view, Engine::Vec2 opening);
};

}  // namespace HiddenObject
