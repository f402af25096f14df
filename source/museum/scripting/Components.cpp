#include "museum/scripting/Components.h"

#include "engine/scene/Template.h"

namespace Vantorel::Museum {

void RegisterScriptingComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS()
  // clang-format on
}

}  // namespace Vantorel::Museum
