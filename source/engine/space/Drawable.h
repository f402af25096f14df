#pragma once

#include "engine/render/MeshList.h"
#include "engine/space/OnRoster.h"
#include "engine/space/SpaceNode.h"

namespace Engine {

// Base of everything that is drawn in space. Disable it to hide it and leave its node at work.
class Drawable : public OnRoster<Drawable, SpaceComponent> {
 public:
  // Adds what the list's view sees of it.
  virtual void Draw(MeshList& list) const = 0;
};

}  // namespace Engine
