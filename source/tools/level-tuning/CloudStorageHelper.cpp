/*
 * Moves files between the local disk and the cloud storage, and builds their paths in the storage.
 * Both public downloads go through Download, which saves the bytes and then calls back. Upload
 * reads the local file first and tells its callback whether the whole operation succeeded.
 */
#include "tools/level-tuning/CloudStorageHelper.h"

#include "engine/base/Report.h"
#include "engine/files/Files.h"
#include "game-bridge/RenovationGameApi.h"

namespace Tools {

using namespace Engine;

namespace {

// The position is the file type that callers pass, so the order must stay as it is and new types
// belong at the end.
constexpr std::array kContentTypes{"image/jpeg", "image/png", "application/zip"};

// std::ssize is signed, so the comparison with an int works without conversion to unsigned. Both
// -1 and 3 give an empty string.
std::string ContentTypeOf(int fileType) {
  return fileType >= 0 && fileType < std::ssize(kContentTypes) ? kContentTypes[fileType] : "";
}

}  // namespace

std::string CloudStorageHelper::LEVELS_DIR() {
  return Vantorel::RenovationGame::RenovationGameApi::Services().CDN_LEVELS_URL;
}

void CloudStorageHelper::DownloadAudioFile(const std::filesystem::path& localAudioFile,
                                           const std::string& remoteAudioFileName,
                                           std::function<void()> onLoadComplete, bool isLevelMusic) {
  Download((isLevelMusic ? "music/levels/" : "music/menu/") + remoteAudioFileName, localAudioFile,
           std::move(onLoadComplete));
}

void CloudStorageHelper::DownloadLevelsJSON(const std::filesystem::path& localPath,
                                            std::function<void()> onFileDownloaded) {
  Download("levels.json", localPath, std::move(onFileDownloaded));
}

void CloudStorageHelper::Download(const std::string& remotePath, const std::filesystem::path& localPath,
                                  std::function<void()> onDone) {
  // The lambda owns copies of the path and the callback and uses no member, so it doesn't need
  // this helper to exist when the answer comes.
  storage_.Download(remotePath)->Then([=](const Services::Result<Services::StoredFile>& file) {
    if (!file.Succeeded()) return ReportError("{}", file.error);
    if (WriteFile(localPath, file.value.bytes) && onDone) onDone();
  });
}

void CloudStorageHelper::Upload(const std::filesystem::path& local_file, const std::string& remoteFile,
                                int fileType, std::function<void(bool)> onFileUploaded) {
  const auto finish = [=](const Services::Outcome& outcome) {
    if (!outcome.Succeeded()) ReportError("{}", outcome.error);
    if (onFileUploaded) onFileUploaded(outcome.Succeeded());
  };
  const auto bytes = ReadBytes(local_file);
  // Here the callback gets false before Upload returns, and nothing is sent.
  if (!bytes) return finish({local_file.string() + " can't be read"});
  storage_.Upload("levels/" + remoteFile, {ContentTypeOf(fileType), {bytes->begin(), bytes->end()}})
      ->Then(finish);
}

}  // namespace Tools
