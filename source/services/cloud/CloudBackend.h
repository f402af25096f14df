#pragma once

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "services/Answer.h"

namespace Services {

enum class DependencyStatus { Available, UnavailableDisabled, UnavailableOther };
ENUM_NAMES(DependencyStatus, Available, UnavailableDisabled, UnavailableOther)

// What all the cloud's services stand on, and its messages to the device.
class CloudBackend {
 public:
  virtual ~CloudBackend() = default;

  virtual Answer<DependencyStatus> CheckAndFixDependencies() = 0;

  Engine::Event<const std::string&> PushTokenReceived, PushMessageReceived;
};

}  // namespace Services
