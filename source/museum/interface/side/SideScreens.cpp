#include "museum/interface/side/SideScreens.h"

#include "museum/interface/side/DonationBoxOverlay.h"
#include "museum/interface/side/UiDailyCoinReward.h"
#include "museum/interface/side/UiDailyRewardsController.h"
#include "museum/interface/side/UiRoomFinishedOverlay.h"

namespace Vantorel::Museum {

void RegisterSideScreenComponents() {
  REGISTER_COMPONENTS(DonationBoxOverlay, UiDailyCoinReward, UiDailyRewardsController, UiRoomFinishedOverlay)
}

}  // namespace Vantorel::Museum
