#pragma once

namespace Services {

// Provides every outside service for the current world in a form that needs no account and no network. The
// game asks for them by their interfaces, and a test or a platform puts its own in the place of any before
// the first frame:
//
//   ProvideLocalServices();
//   Provide<RemoteConfig, SilentRemoteConfig>();
//   Shared<Reachability>().IsReachable();
//
// local/LocalSettings.h says how to make them misbehave, local/Wording.h how to make them speak the
// player's language.
void ProvideLocalServices();

}  // namespace Services
