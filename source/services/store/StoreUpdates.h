#pragma once

#include "engine/base/Fields.h"
#include "services/Answer.h"

namespace Services {

enum class UpdateError { NoError, UserCanceled, StoreUnreachable, InstallFailed };
ENUM_NAMES(UpdateError, NoError, UserCanceled, StoreUnreachable, InstallFailed)

struct UpdateInfo {
  UpdateError error = UpdateError::NoError;
  bool available = false, immediateAllowed = false;
  int availableVersionCode = 0;  // 1002003 is 1.2.3
  int priority = 0;
};

// Newer versions of the game in the store.
class StoreUpdates {
 public:
  virtual ~StoreUpdates() = default;

  virtual Answer<UpdateInfo> RequestUpdateInfo() = 0;
  // What has been downloaded since the game was installed is kept.
  virtual Answer<UpdateError> StartImmediateUpdate(const UpdateInfo& info) = 0;
};

}  // namespace Services
