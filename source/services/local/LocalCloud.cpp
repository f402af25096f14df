#include "services/local/LocalCloud.h"

#include "services/local/LocalSettings.h"

namespace Services {

Answer<Outcome> LocalRemoteConfig::SetDefaults(Values defaults) {
  defaults_ = std::move(defaults);
  return FinishedAnswer(Outcome{});
}

Answer<Outcome> LocalRemoteConfig::FetchAndActivate() {
  if (!LocalSettings::Current().online) return FinishedAnswer(Outcome{kOffline});
  active_ = LocalSettings::Current().remoteConfig;
  return FinishedAnswer(Outcome{});
}

RemoteConfig::Values LocalRemoteConfig::AllValues() const {
  Values all = active_;
  all.insert(defaults_.begin(), defaults_.end());
  return all;
}

}  // namespace Services
