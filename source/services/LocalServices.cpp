/*
 * Fills the shared objects through which the game reaches its services, pairing each interface
 * with the local class that implements it.
 */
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

using Engine::CreateSharedObject;

void ProvideOfflineStandInServices() {
  CreateSharedObject<AdMediation, SimulatedAdMediation>();

  CreateSharedObject<CloudBackend, SimulatedCloudBackend>();
  CreateSharedObject<RemoteConfig, SimulatedRemoteConfig>();
  CreateSharedObject<CloudDatabase, SimulatedCloudDatabase>();
  CreateSharedObject<DocumentDatabase, SimulatedDocumentDatabase>();
  CreateSharedObject<FileStorage, SimulatedFileStorage>();
  CreateSharedObject<SignIn, SimulatedSignIn>();
  CreateSharedObject<SocialNetwork, SimulatedSocialNetwork>();

  CreateSharedObject<Analytics, LocalAnalytics>();
  CreateSharedObject<Attribution, LocalAttribution>();
  CreateSharedObject<CrashReports, LocalCrashReports>();

  CreateSharedObject<Billing, SimulatedBilling>();
  CreateSharedObject<AppStoreUpdates, SimulatedAppStoreUpdates>();
  CreateSharedObject<PackDelivery, LocalPackDelivery>();
  CreateSharedObject<Surveys, LocalSurveys>();
  CreateSharedObject<Review, SimulatedReview>();

  // The memory size reported here also steers ZoneSpritesheetStreamer: below 2200 megabytes, it
  // streams the sprite sheets instead of keeping all of them loaded.
  CreateSharedObject<Device, LocalDevice>();
  CreateSharedObject<Notifications, LocalNotifications>();
  CreateSharedObject<Reachability, SimulatedReachability>();
}

}  // namespace Services
