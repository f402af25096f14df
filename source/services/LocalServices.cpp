#include "services/LocalServices.h"

#include "engine/scene/Shared.h"
#include "services/local/LocalDevice.h"
#include "services/local/LocalNotifications.h"
#include "services/local/LocalPackDelivery.h"
#include "services/local/LocalReports.h"
#include "services/local/LocalSurveys.h"
#include "services/local/SimulatedAdMediation.h"
#include "services/local/SimulatedCloud.h"
#include "services/local/SimulatedSignIn.h"
#include "services/local/SimulatedStorage.h"
#include "services/local/SimulatedStore.h"

namespace Services {

using Engine::Provide;

void ProvideOfflineStandInServices() {
  Provide<AdMediation, SimulatedAdMediation>();

  Provide<CloudBackend, SimulatedCloudBackend>();
  Provide<RemoteConfig, SimulatedRemoteConfig>();
  Provide<CloudDatabase, SimulatedCloudDatabase>();
  Provide<DocumentDatabase, SimulatedDocumentDatabase>();
  Provide<FileStorage, SimulatedFileStorage>();
  Provide<SignIn, SimulatedSignIn>();
  Provide<SocialNetwork, SimulatedSocialNetwork>();

  Provide<Analytics, LocalAnalytics>();
  Provide<Attribution, LocalAttribution>();
  Provide<CrashReports, LocalCrashReports>();

  Provide<Billing, SimulatedBilling>();
  Provide<AppStoreUpdates, SimulatedAppStoreUpdates>();
  Provide<PackDelivery, LocalPackDelivery>();
  Provide<Surveys, LocalSurveys>();
  Provide<Review, SimulatedReview>();

  Provide<Device, LocalDevice>();
  Provide<Notifications, LocalNotifications>();
  Provide<Reachability, LocalReachability>();
}

}  // namespace Services
