#include "services/Components.h"

#include "engine/scene/ComponentTypes.h"

namespace Services {

void RegisterServiceComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  // clang-format on
}

}  // namespace Services
