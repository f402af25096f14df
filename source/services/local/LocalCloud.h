#pragma once

#include "services/cloud/CloudBackend.h"
#include "services/cloud/RemoteConfig.h"

namespace Services {

// Needs nothing, and nobody pushes messages to it.
class LocalCloudBackend : public CloudBackend {
 public:
  Answer<DependencyStatus> CheckAndFixDependencies() override {
    return Answered(DependencyStatus::Available);
  }
};

// Fetches its values from the settings.
class LocalRemoteConfig : public RemoteConfig {
 public:
  Answer<Outcome> SetDefaults(Values defaults) override;
  Answer<Outcome> FetchAndActivate() override;
  Values AllValues() const override;

 private:
  Values defaults_, active_;
};

}  // namespace Services
