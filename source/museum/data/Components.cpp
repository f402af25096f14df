#include "museum/data/Components.h"

#include "engine/scene/Template.h"

namespace Vantorel::Museum {

void RegisterDataComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS()
  // clang-format on
}

}  // namespace Vantorel::Museum
