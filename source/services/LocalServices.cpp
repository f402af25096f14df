#include "services/LocalServices.h"

#include "engine/scene/Shared.h"
#include "services/local/LocalAdMediation.h"
#include "services/local/LocalCloud.h"
#include "services/local/LocalDevice.h"
#include "services/local/LocalNotifications.h"
#include "services/local/LocalPackDelivery.h"
#include "services/local/LocalReports.h"
#include "services/local/LocalSignIn.h"
#include "services/local/LocalStorage.h"
#include "services/local/LocalStore.h"
#include "services/local/LocalSurveys.h"

namespace Services {

using Engine::Provide;

void ProvideOfflineStandInServices() {
  Provide<AdMediation, LocalAdMediation>();

  Provide<CloudBackend, LocalCloudBackend>();
  Provide<RemoteConfig, LocalRemoteConfig>();
  Provide<CloudDatabase, LocalCloudDatabase>();
  Provide<DocumentDatabase, LocalDocumentDatabase>();
  Provide<FileStorage, LocalFileStorage>();
  Provide<SignIn, LocalSignIn>();
  Provide<SocialNetwork, LocalSocialNetwork>();

  Provide<Analytics, LocalAnalytics>();
  Provide<Attribution, LocalAttribution>();
  Provide<CrashReports, LocalCrashReports>();

  Provide<Billing, LocalBilling>();
  Provide<StoreUpdates, LocalStoreUpdates>();
  Provide<PackDelivery, LocalPackDelivery>();
  Provide<Surveys, LocalSurveys>();
  Provide<Review, LocalReview>();

  Provide<Device, LocalDevice>();
  Provide<Notifications, LocalNotifications>();
  Provide<Reachability, LocalReachability>();
}

}  // namespace Services
