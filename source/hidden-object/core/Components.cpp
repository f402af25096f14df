#include "hidden-object/core/Components.h"

#include "engine/scene/ComponentTypes.h"

namespace HiddenObject {

void RegisterCoreComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  // clang-format on
}

}  // namespace HiddenObject
