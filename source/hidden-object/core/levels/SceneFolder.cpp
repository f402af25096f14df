#include "hidden-object/core/levels/SceneFolder.h"

#include "engine/base/Report.h"
#include "engine/files/Files.h"
#include "engine/files/ZipFile.h"

namespace HiddenObject {

using namespace Engine;
namespace fs = std::filesystem;

namespace {

constexpr char SCENE_ID_FILE[] = "sceneid.txt";

SceneFolder::Result ReadScene(const fs::path& folder) {
  try {
    return {std::make_shared<LoadedScene>(LoadedScene::loadSceneFiles(folder))};
  } catch (const std::exception& problem) {
    ReportError("ERROR PARSING THE SCENE: {}", problem.what());
    return {};
  }
}

SceneFolder::Result unzipToDirectory(const fs::path& archive, const fs::path& folder) {
  const ZipFile zip(archive);
  const ZipFile::Result unpacked = zip.ExtractTo(folder);
  if (unpacked == ZipFile::Result::Done) return ReadScene(folder);
  ReportError("Could not {} the zip file", zip.Names().empty() ? "initialise" : "extract");
  return {.diskRefused = unpacked == ZipFile::Result::CannotWrite};
}

// Replaces a folder by another one. If the game is killed in between, the old folder, the new one or none of
// them exists, but never a mixture.
bool Replace(const fs::path& folder, const fs::path& by) {
  const fs::path old = folder.string() + ".old";
  std::error_code problem;
  Delete(old);
  fs::rename(folder, old, problem);
  fs::rename(by, folder, problem);
  Delete(old);
  return !problem;
}

}  // namespace

std::string SceneFolder::SceneId() const {
  return ReadText(sceneDir_ / SCENE_ID_FILE).value_or("");
}

SceneFolder::Result SceneFolder::Read() const {
  const Result result = ReadScene(sceneDir_);
  if (!result.scene) Delete(sceneDir_);
  return result;
}

SceneFolder::Result SceneFolder::Install(const fs::path& archive, const std::string& sceneId) const {
  const fs::path fresh = sceneDir_.string() + ".new";
  Delete(fresh);
  Result result = unzipToDirectory(archive, fresh);
  Delete(archive);
  if (result.scene && !(WriteFile(fresh / SCENE_ID_FILE, sceneId) && Replace(sceneDir_, fresh))) {
    result = {.diskRefused = true};
  }
  Delete(fresh);
  return result;
}

}  // namespace HiddenObject
