#include "museum/data/Components.h"

#include "engine/scene/Template.h"
#include "museum/data/account/FacebookManager.h"
#include "museum/data/text/Localize.h"

namespace Vantorel::Museum {

void RegisterDataComponents() {
  // One component per line, so that two branches that add components cause no merge conflict.
  // clang-format off
  REGISTER_COMPONENTS(
      FacebookManager,
      Localize)
  // clang-format on
}

}  // namespace Vantorel::Museum
