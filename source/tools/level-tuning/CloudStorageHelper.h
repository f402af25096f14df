#pragma once

#include <filesystem>

#include "engine/scene/Shared.h"
#include "services/cloud/FileStorage.h"

namespace Tools {

// The designers' files in the cloud: music, the level list and what belongs to levels. Callbacks may be
// empty; a download calls back only when its file is on the disk.
class CloudStorageHelper {
 public:
  // Where the public finds what is uploaded.
  static std::string LEVELS_DIR();

  void DownloadAudioFile(const std::filesystem::path& localAudioFile, const std::string& remoteAudioFileName,
                         std::function<void()> onLoadComplete, bool isLevelMusic);
  void DownloadLevelsJSON(const std::filesystem::path& localPath, std::function<void()> onFileDownloaded);
  // The types are 0 for JPEG, 1 for PNG and 2 for zip; any other goes without one.
  void Upload(const std::filesystem::path& local_file, const std::string& remoteFile, int fileType,
              std::function<void(bool success)> onFileUploaded);

 private:
  void Download(const std::string& remote, const std::filesystem::path& local, std::function<void()> onDone);

  Services::FileStorage& storage_ = Engine::Shared<Services::FileStorage>();
};

}  // namespace Tools
