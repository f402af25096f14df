#include "museum/interface/Components.h"

#include "engine/scene/Template.h"

namespace Vantorel::Museum {

void RegisterInterfaceComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS()
  // clang-format on
}

}  // namespace Vantorel::Museum
