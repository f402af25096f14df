#include "hidden-object/presentation/Components.h"

#include "engine/scene/ComponentTypes.h"

namespace HiddenObject {

void RegisterPresentationComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  // clang-format on
}

}  // namespace HiddenObject
