#include "hidden-object/core/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "hidden-object/core/text/Translator.h"

namespace HiddenObject {

void RegisterCoreComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS(
      Translator)
  // clang-format on
}

}  // namespace HiddenObject
