/*
 * Shows a level's picture from its file, or downloads that file first. Show puts up the
 * placeholder and then goes either straight to DecodeAndShow or there by way of DownloadAndShow.
 * Both steps finish later, so each remembers the value of lastRequest_ and compares it when its
 * result arrives.
 */
#include "museum/interface/hub/ScenePreview.h"

#include "engine/canvas/KeepAspect.h"
#include "engine/files/Http.h"
#include "engine/routines/Background.h"
#include "game-bridge/RenovationGameApi.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
namespace fs = std::filesystem;

namespace {

// Returns an empty picture if the file can't be read. A file without a valid picture is deleted, so that it
// is downloaded again next time. For example, it may contain the login page of a hotel's network.
Picture ReadPicture(const fs::path& file) {
  // No bytes means that the file couldn't be read, so there is nothing to delete.
  const auto bytes = ReadBytes(file);
  if (!bytes) return {};
  try {
    return DecodePicture(*bytes);
  } catch (const std::runtime_error& problem) {
    ReportError("{} : loading preview image", problem.what());
    Delete(file);
    return {};
  }
}

void DeleteOutdated(const fs::path& file) {
  if (file.empty()) return;
  ReportInformation("Deleting: {}", file.string());
  if (!Delete(file))
    ReportWarning("Could not delete the file: {} in {}", file.filename().string(),
                  file.parent_path().string());
}

}  // namespace

void ScenePreview::Show(const UI_LevelConfigVO& scene, fs::path file, fs::path outdatedFile) {
  // Must come first: callbacks of earlier calls hold a smaller number and drop their pictures from
  // now on.
  ++lastRequest_;
  ShowPlaceholder();
  if (Exists(file)) return DecodeAndShow(file);
  ReportInformation("File {} doesn't exist! | Downloading from CDN", file.string());
  const std::string address =
      RenovationGameApi::Services().CDN_LEVELS_URL + PercentEncodePath(scene.PreviewPath());
  DownloadAndShow(address, file, outdatedFile);
}

void ScenePreview::ShowPlaceholder() {
  img->SetEnabled(false);
  blank->SetActive(true);
}

void ScenePreview::DownloadAndShow(const std::string& address, fs::path file, fs::path outdatedFile) {
  const auto onDownloaded = [this, file, outdatedFile, request = lastRequest_](const HttpResponse& response) {
    if (!response.Succeeded()) return ReportError("{} : loading preview image", response.error);
    // The old picture goes only after a successful download, even if the widget has moved on to
    // another scene by then.
    if (outdatedFile != file) DeleteOutdated(outdatedFile);
    // This check can't be left to DecodeAndShow, which takes the current number. If request 1
    // ended after Show was called again, its picture would pass as request 2.
    const bool isStillWanted = request == lastRequest_;
    if (isStillWanted) DecodeAndShow(file);
  };
  Http::Download(address, file)->Then(*this, onDownloaded);
}

void ScenePreview::DecodeAndShow(fs::path file) {
  Background::Run([file] {
    return ReadPicture(file);
  })->Then(*this, [this, request = lastRequest_](const Picture& picture) {
    const bool isStillWanted = request == lastRequest_;
    if (!isStillWanted || picture.IsEmpty()) return;
    img->SetSprite(SpriteFromTexture(std::make_shared<Texture>(picture)));
    img->SetEnabled(true);
    blank->SetActive(false);
    // Width divided by height, so 400 x 200 gives 2. The sprite must already be set.
    img->Self().Get<KeepAspect>()->SetAspect(img->sprite->Size().x / img->sprite->Size().y);
  });
}

}  // namespace Vantorel::Museum
