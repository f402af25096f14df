#pragma once

#include "services/cloud/CloudBackend.h"
#include "services/cloud/RemoteConfig.h"

namespace Services {

// A cloud that is always available and never sends push messages.
class SimulatedCloudBackend : public CloudBackend {
 public:
  FutureAnswer<DependencyStatus> CheckAndFixCloudDependencies() override {
    return MakeFinishedAnswer(DependencyStatus::Available);
  }
};

// "Fetches" the values that LocalSettings::remoteConfig contains.
class SimulatedRemoteConfig : public RemoteConfig {
 public:
  FutureAnswer<Outcome> SetDefaults(Values defaults) override;
  FutureAnswer<Outcome> FetchAndActivate() override;
  Values AllValues() const override;

 private:
  Values defaults_, active_;
};

}  // namespace Services
