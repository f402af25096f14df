/*
 * Registers the components of the donation box, the daily rewards and the finished room in one
 * call.
 */
#include "museum/interface/side/SideScreens.h"

#include "museum/interface/side/DonationBoxOverlay.h"
#include "museum/interface/side/UiDailyCoinReward.h"
#include "museum/interface/side/UiDailyReward.h"
#include "museum/interface/side/UiDailyRewardsController.h"
#include "museum/interface/side/UiDonationBox.h"
#include "museum/interface/side/UiRoomFinishedOverlay.h"

namespace Vantorel::Museum {

void RegisterSideScreenComponents() {
  // The base classes aren't listed. UiDailyRewardBase couldn't be created anyway, as its
  // GetRewards is pure virtual.
  REGISTER_COMPONENTS(DonationBoxOverlay, UiDailyCoinReward, UiDailyReward, UiDailyRewardsController,
                      UiRoomFinishedOverlay)
  REGISTER_COMPONENTS(UiDonationBox, UiDonationBoxButton)
}

}  // namespace Vantorel::Museum
