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
  Pending,  // the download was requested, or an update is available
  Downloading,
  Transferring,  // downloaded, and now being installed
  Completed,
  Failed,
  Canceled,
  WaitingForWifi,  // waits for Wi-Fi, for any connection, or for permission to use mobile data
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

// The progress of the download of an asset pack.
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
  std::vector<PackState> states;  // in the order of the request
};

// Downloads asset packs: parts of the game that the app store delivers after the installation.
class PackDelivery {
 public:
  using Listener = std::function<void(const PackProgress&)>;

  virtual ~PackDelivery() = default;

  // Returns whether the asset packs that belong to the installation of the game are complete.
  virtual bool CorePacksDownloaded() const { return true; }
  virtual FutureAnswer<PackStates> RequestPackStates(const std::vector<std::string>& assetPacks) = 0;
  // Downloads the packs. The listener is called when the progress of a pack changes, until the pack is
  // completed, has failed or waits for a network.
  virtual void Download(const std::vector<std::string>& assetPacks, Listener listener) = 0;
  // Asks the player for permission to use mobile data. The answer is true if the player agrees.
  virtual FutureAnswer<bool> AskToUseMobileData() = 0;
  // Returns the folder with the files of the pack, or nullopt if the pack is not installed.
  virtual std::optional<std::filesystem::path> FolderOf(const std::string& assetPack) const = 0;
};

}  // namespace Services
