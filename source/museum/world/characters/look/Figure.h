#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Gives the renderers below its node their meshes, each by its node's name, from a file in content/figures.
// The README there tells how one is written.
class Figure : public Engine::SpaceComponent {
 public:
  std::string shapes;  // the file's name without ending
  FIELDS(shapes)

 private:
  void OnCreate() override;
};

}  // namespace Vantorel::Museum
