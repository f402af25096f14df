#include "hidden-object/economy/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Template.h"
#include "hidden-object/economy/ads/AdSessionController.h"
#include "hidden-object/economy/ads/AdTextureStreamer.h"
#include "hidden-object/economy/ads/MediationAdServices.h"
#include "hidden-object/economy/hud/HUDCounter.h"
#include "hidden-object/economy/hud/HUDEnergyBar.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/economy/rewards/Components.h"

namespace HiddenObject {

void RegisterEconomyComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS(
      HUDCounter,
      HUDEnergyBar,
      HUDManager)
  ENGINE_REGISTER_COMPONENT(AdSessionController);
  ENGINE_REGISTER_COMPONENT(AdTextureStreamer);
  ENGINE_REGISTER_COMPONENT(MediationAdServices);
  // clang-format on
  RegisterRewardComponents();
}

}  // namespace HiddenObject
