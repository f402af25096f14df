/*
 * Fetches a level's scene from the first source that has it: the scene in memory, the stored
 * folder, then a download. Load starts LoadWithRetries, which repeats LoadOnce until `sceneId_`
 * equals the wanted id. Stored and downloaded scenes both go through RunLoadingJob, which does the
 * file work in the background and then uploads the textures. Failures aren't returned: they leave
 * `sceneId_` unchanged and set `errorMessage_` for the next question to the player.
 */
#include "hidden-object/core/levels/ScenePackageStore.h"

#include "engine/render/UploadTextures.h"
#include "engine/routines/Background.h"
#include "engine/scene/World.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr char SCENE_ZIP_FILE[] = "scene.zip";

// Artset "attic" and index 1 give "attic_1". The same text is stored with the files and compared
// with `sceneId_`, so after a change of the format, stored levels count as missing.
std::string SceneIdOf(const LevelConfigVO& level) {
  return fmt::format("{}_{}", level.artset, level.sceneIDX);
}

std::string DiskErrorMessage() {
  return Localisation::translate("The scene couldn't be saved. Your storage may be full or write-protected.");
}
std::string PackageErrorMessage() {
  return Localisation::translate("The scene couldn't be loaded. Please try again in a moment.");
}

std::string MessageForFailedDownload(HttpResponse::Outcome outcome) {
  if (outcome == HttpResponse::Outcome::FileError) return DiskErrorMessage();
  if (outcome == HttpResponse::Outcome::HttpError) return PackageErrorMessage();
  return "";
}

}  // namespace

bool ScenePackageStore::IsLevelOnDevice(const LevelConfigVO& level) {
  return SceneFolder(DataFolder()).SceneId() == SceneIdOf(level);
}

void ScenePackageStore::Load(const LevelConfigVO& level, Loaded onLoaded) {
  loading_.Stop();
  // The stopped routine can no longer hide its progress display, so this is done here. A running
  // background job isn't cancelled; LoadWithRetries waits for it.
  if (download_ && download_->Waiting()) {
    download_->Cancel();
    alerts_.HideDownloadProgress();
  }
  loading_ = World::Current().routines.Start(LoadWithRetries(level, std::move(onLoaded)), this);
}

Routine ScenePackageStore::LoadWithRetries(LevelConfigVO level, Loaded onLoaded) {
  co_await NextFrame{};
  // Wait until the download and the background job of an earlier call have ended, because they use the same
  // files.
  if (download_) co_await download_;
  if (readingOrInstalling_) co_await readingOrInstalling_;

  const auto isLoaded = [&] { return sceneId_ == SceneIdOf(level); };
  while (!isLoaded()) {
    co_await LoadOnce(level);
    if (isLoaded()) break;

    // Shared with the dialog's handler, so that it stays valid if the player answers after a newer
    // Load has stopped this routine.
    const auto answer = std::make_shared<Pending<Alerts::Response>>();
    alerts_.ShowNoInternet([answer](Alerts::Response retryOrQuit) { answer->Finish(retryOrQuit); },
                           errorMessage_);
    const Alerts::Response retryOrQuit = co_await answer;
    if (retryOrQuit == Alerts::Response::QUIT) {
      ReportInformation("No internet quitting");
      World::Current().Quit();
      co_return;
    }
    ReportInformation("Retrying internet connection");
  }
  onLoaded(scene_);
}

Routine ScenePackageStore::LoadOnce(LevelConfigVO level) {
  if (IsLevelOnDevice(level)) {
    const auto read = [folder = SceneFolder(DataFolder())] { return folder.ReadStoredScene(); };
    co_await RunLoadingJob(read, SceneIdOf(level));
  }
  // Also reached when the stored files turned out to be damaged, since `sceneId_` still differs
  // then.
  if (sceneId_ != SceneIdOf(level)) co_await loadSceneZip(level);
}

Routine ScenePackageStore::loadSceneZip(LevelConfigVO level) {
  const std::string path = fmt::format("levels/{}/{}/{}", level.artset, level.sceneIDX, SCENE_ZIP_FILE);
  const auto archive = DataFolder() / SCENE_ZIP_FILE;
  ReportInformation("loadSceneZip called {}", cdn_.AddressOf(path));
  Delete(archive);  // a folder with this name would make the download fail
  download_ = cdn_.Download(path, archive);
  while (download_->Waiting()) {
    alerts_.ShowDownloadProgress(download_->Progress());
    co_await NextFrame{};
  }
  alerts_.HideDownloadProgress();

  const HttpResponse& response = download_->Result();
  if (!response.Succeeded()) {
    ReportError("loadSceneZip | Internet error: {} : loading scene zip", response.error);
    errorMessage_ = MessageForFailedDownload(response.outcome);
    co_return;
  }
  const std::string id = SceneIdOf(level);
  const auto install = [folder = SceneFolder(DataFolder()), archive, id] {
    return folder.Install(archive, id);
  };
  co_await RunLoadingJob(install, id);
}

Routine ScenePackageStore::RunLoadingJob(std::function<SceneFolder::Result()> job, std::string sceneId) {
  readingOrInstalling_ = Background::Run(std::move(job));
  const SceneFolder::Result result = co_await readingOrInstalling_;
  // If the routine is stopped during the wait above, the job stays in this member, and the next
  // LoadWithRetries waits for it.
  readingOrInstalling_.reset();
  if (!result.scene) {
    errorMessage_ = result.hasDiskError ? DiskErrorMessage() : PackageErrorMessage();
    co_return;
  }
  co_await UploadTextures(result.scene->Textures());
  // Set only after the upload, because a matching `sceneId_` makes LoadWithRetries deliver
  // `scene_` without loading anything.
  scene_ = result.scene;
  sceneId_ = sceneId;
}

}  // namespace HiddenObject
