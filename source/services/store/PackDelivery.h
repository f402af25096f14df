#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <vector>

#include "engine/base/Fields.h"
#include "services/Answer.h"

namespace Services {

enum class PackStatus {
  Unknown,
  Pending,  // a download has been asked for, or an update is due
  Downloading,
  Transferring,  // downloaded, and being moved into place
  Completed,
  Failed,
  Canceled,
  WaitingForWifi,  // or for any connection, or for consent to use mobile data
  NotInstalled,
};
ENUM_NAMES(PackStatus, Unknown, Pending, Downloading, Transferring, Completed, Failed, Canceled,
           WaitingForWifi, NotInstalled)

enum class PackError {
  NoError = 0,
  AppUnavailable = -1,
  PackUnavailable = -2,
  InvalidRequest = -3,
  DownloadNotFound = -4,
  ApiNotAvailable = -5,
  NetworkError = -6,
  AccessDenied = -7,
  InsufficientStorage = -10,
  PlayStoreNotFound = -11,
  NetworkUnrestricted = -12,
  AppNotOwned = -13,
  InternalError = -100,
};
ENUM_NAMES(PackError, NoError, AppUnavailable, PackUnavailable, InvalidRequest, DownloadNotFound,
           ApiNotAvailable, NetworkError, AccessDenied, InsufficientStorage, PlayStoreNotFound,
           NetworkUnrestricted, AppNotOwned, InternalError)

// How far the download of a pack has come.
struct PackProgress {
  std::string name;
  PackStatus status = PackStatus::Unknown;
  uint64_t size = 0, bytesDownloaded = 0;
  float transferProgress = 0;
  PackError error = PackError::NoError;
};

struct PackState {
  std::string name;
  PackStatus status = PackStatus::Unknown;
  PackError error = PackError::NoError;
};

struct PackStates {
  uint64_t totalSize = 0;
  std::vector<PackState> states;  // in the order in which they were asked for
};

// Parts of the game that the store delivers after it has been installed.
class PackDelivery {
 public:
  using Listener = std::function<void(const PackProgress&)>;

  virtual ~PackDelivery() = default;

  // Whether the packs that are installed along with the game have all arrived.
  virtual bool CorePacksDownloaded() const { return true; }
  virtual Answer<PackStates> RequestStates(const std::vector<std::string>& packs) = 0;
  // Tells of each pack until it is completed, has failed or waits for a network.
  virtual void Download(const std::vector<std::string>& packs, Listener listener) = 0;
  // Asks the player; true when they agree.
  virtual Answer<bool> RequestToUseMobileData() = 0;
  // The folder with the pack's files; none unless it is installed.
  virtual std::optional<std::filesystem::path> FolderOf(const std::string& pack) const = 0;
};

}  // namespace Services
