#pragma once

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "services/Answer.h"

namespace Services {

enum class DependencyStatus { Available, UnavailableDisabled, UnavailableOther };
ENUM_NAMES(DependencyStatus, Available, UnavailableDisabled, UnavailableOther)

// Checks whether the cloud services are available on this device, and receives its push messages.
class CloudBackend {
 public:
  virtual ~CloudBackend() = default;

  virtual FutureAnswer<DependencyStatus> CheckAndFixCloudDependencies() = 0;

  Engine::Event<const std::string&> PushTokenReceived, PushMessageReceived;
};

}  // namespace Services
