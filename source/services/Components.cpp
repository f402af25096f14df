#include "services/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Template.h"
#include "services/local/StandInAd.h"
#include "services/local/StandInBox.h"

namespace Services {

void RegisterServiceComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  ENGINE_REGISTER_COMPONENT(StandInAd);
  ENGINE_REGISTER_COMPONENT(StandInBox);
  // clang-format on
}

}  // namespace Services
