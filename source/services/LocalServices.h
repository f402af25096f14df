#pragma once

namespace Services {

// Registers a local stand-in for each external service, such as advertisements, the cloud and the app store.
// The stand-ins need no account and no network. The game accesses the services only through their interfaces.
// A test or a platform can replace single stand-ins before the first frame:
//
//   ProvideOfflineStandInServices();
//   CreateSharedObject<RemoteConfig, SilentRemoteConfig>();  // replaces one stand-in
//   Shared<Reachability>().HasNetworkConnection();           // the game uses a service
//
// The settings in local/LocalSettings.h make the stand-ins fail or answer slowly, to test the game's
// reaction. local/Wording.h translates the texts that they show.
void ProvideOfflineStandInServices();

}  // namespace Services
