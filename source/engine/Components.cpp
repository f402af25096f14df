#include "engine/Components.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/TextInput.h"
#include "engine/scene/Template.h"

namespace Engine {

void RegisterEngineComponents() {
  // clang-format off: one a line, so that additions don't meet
  REGISTER_COMPONENTS(
      Canvas,
      Image,
      Text,
      TextInput)
  // clang-format on
}

}  // namespace Engine
