#include "services/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Template.h"
#include "services/local/StandInAd.h"
#include "services/local/StandInBox.h"

namespace Services {

void RegisterServiceComponents() {
  // One component per line, so that parallel additions don't cause merge conflicts.
  // clang-format off
  ENGINE_REGISTER_COMPONENT(StandInAd);
  ENGINE_REGISTER_COMPONENT(StandInBox);
  // clang-format on
}

}  // namespace Services
