#pragma once

#include <filesystem>

#include "engine/scene/Shared.h"
#include "services/cloud/FileStorage.h"

namespace Tools {

// Downloads and uploads the level designers' files in the cloud: music, the list of levels and files that
// belong to levels. Callbacks may be empty. The callback of a download is called only if the file was saved.
class CloudStorageHelper {
 public:
  // The address from which players download the uploaded level files.
  static std::string LEVELS_DIR();

  void DownloadAudioFile(const std::filesystem::path& localAudioFile, const std::string& remoteAudioFileName,
                         std::function<void()> onLoadComplete, bool isLevelMusic);
  void DownloadLevelsJSON(const std::filesystem::path& localPath, std::function<void()> onFileDownloaded);
  // File types: 0 is JPEG, 1 is PNG, and 2 is zip. Files of any other type are uploaded without a content
  // type.
  void Upload(const std::filesystem::path& local_file, const std::string& remoteFile, int fileType,
              std::function<void(bool success)> onFileUploaded);

 private:
  void Download(const std::string& remotePath, const std::filesystem::path& localPath,
                std::function<void()> onDone);

  Services::FileStorage& storage_ = Engine::Shared<Services::FileStorage>();
};

}  // namespace Tools
