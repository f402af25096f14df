#pragma once

#include "engine/base/Fields.h"
#include "services/Answer.h"

namespace Services {

enum class UpdateError { NoError, UserCanceled, StoreUnreachable, InstallFailed };
ENUM_NAMES(UpdateError, NoError, UserCanceled, StoreUnreachable, InstallFailed)

struct UpdateInfo {
  UpdateError error = UpdateError::NoError;
  bool available = false, immediateAllowed = false;
  int availableVersionCode = 0;  // 1002003 means version 1.2.3
  int priority = 0;
};

// Updates of the game in the app store.
class AppStoreUpdates {
 public:
  virtual ~AppStoreUpdates() = default;

  virtual FutureAnswer<UpdateInfo> RequestUpdateInfo() = 0;
  // Installs the update while the player waits. Asset packs that were downloaded earlier are kept.
  virtual FutureAnswer<UpdateError> StartImmediateUpdate(const UpdateInfo& info) = 0;
};

}  // namespace Services
