#pragma once

#include "engine/render/MeshList.h"
#include "engine/space/ListedComponent.h"
#include "engine/space/SpaceNode.h"

namespace Engine {

// Base class of components that draw something in 3D space. If the component is disabled, it is invisible,
// while the rest of its node continues to work.
class Drawable : public ListedComponent<Drawable, SpaceComponent> {
 public:
  // Adds the visible parts of this object to the list.
  virtual void Draw(MeshList& list) const = 0;
};

}  // namespace Engine
