#include "hidden-object/level/Components.h"

#include "engine/scene/ComponentTypes.h"

namespace HiddenObject {

void RegisterLevelComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  // clang-format on
}

}  // namespace HiddenObject
