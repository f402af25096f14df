/*
 * Simulates remote configuration: defaults are kept apart from the fetched values and joined with
 * them when read.
 */
#include "services/local/SimulatedCloud.h"

#include "services/local/LocalSettings.h"

namespace Services {

FutureAnswer<Outcome> SimulatedRemoteConfig::SetDefaults(Values defaults) {
  defaults_ = std::move(defaults);
  return MakeFinishedAnswer(Outcome{});
}

FutureAnswer<Outcome> SimulatedRemoteConfig::FetchAndActivate() {
  // Offline, the values of the last successful fetch stay active.
  if (!LocalSettings::Current().online) return MakeFinishedAnswer(Outcome{kOffline});
  active_ = LocalSettings::Current().remoteConfig;
  return MakeFinishedAnswer(Outcome{});
}

RemoteConfig::Values SimulatedRemoteConfig::AllValues() const {
  Values all = active_;
  // insert skips names that exist already, so a fetched value wins over its default.
  all.insert(defaults_.begin(), defaults_.end());
  return all;
}

}  // namespace Services
