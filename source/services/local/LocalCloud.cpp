/*
 * Answers remote configuration requests from the local settings, without any delay.
 */
#include "services/local/LocalCloud.h"

#include "services/local/LocalSettings.h"

namespace Services {

FutureAnswer<Outcome> LocalRemoteConfig::SetDefaults(Values defaults) {
  defaults_ = std::move(defaults);
  return MakeFinishedAnswer(Outcome{});
}

FutureAnswer<Outcome> LocalRemoteConfig::FetchAndActivate() {
  // When offline, active_ keeps the values of the last successful fetch.
  if (!LocalSettings::Current().online) return MakeFinishedAnswer(Outcome{kOffline});
  active_ = LocalSettings::Current().remoteConfig;
  return MakeFinishedAnswer(Outcome{});
}

RemoteConfig::Values LocalRemoteConfig::AllValues() const {
  Values all = active_;
  // insert skips existing keys, so fetched values win: {a=1} with defaults {a=0, b=2} gives {a=1,
  // b=2}.
  all.insert(defaults_.begin(), defaults_.end());
  return all;
}

}  // namespace Services
