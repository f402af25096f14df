#include "museum/modelling/Components.h"

#include "engine/scene/Template.h"

namespace Vantorel::Modelling {

void RegisterModellingComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS()
  // clang-format on
}

}  // namespace Vantorel::Modelling
