#include "hidden-object/economy/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Template.h"
#include "hidden-object/economy/hud/HUDCounter.h"
#include "hidden-object/economy/hud/HUDEnergyBar.h"
#include "hidden-object/economy/hud/HUDManager.h"

namespace HiddenObject {

void RegisterEconomyComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS(
      HUDCounter,
      HUDEnergyBar,
      HUDManager)
  // clang-format on
}

}  // namespace HiddenObject
