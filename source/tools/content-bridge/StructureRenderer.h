#pragma once

#include "engine/scene/Component.h"

namespace Vantorel::Tooling {

// Holds the place of a tool's own look for walls and floors; there is none, so their materials stay.
class StructureRenderer : public Engine::Component {
 public:
  METHODS(ReplaceAllMaterials)

  void ReplaceAllMaterials() {}
};

}  // namespace Vantorel::Tooling
