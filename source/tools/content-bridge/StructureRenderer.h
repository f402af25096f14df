#pragma once

#include "engine/scene/Component.h"

namespace Vantorel::Tooling {

// Does nothing. Templates can contain this component to give walls and floors special materials in the
// content tool, but no such materials exist.
class StructureRenderer : public Engine::Component {
 public:
  METHODS(ReplaceAllMaterials)

  void ReplaceAllMaterials() {}
};

}  // namespace Vantorel::Tooling
