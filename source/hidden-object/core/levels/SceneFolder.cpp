/*
 * Installs the files of one level on the device and reads them back. Install unpacks an archive
 * into a second folder beside the stored one, parses it there, and swaps the folders only after
 * the parsing has succeeded. Exceptions from the parser are reported here and become a Result with
 * a null scene.
 */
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
  } catch (const std::exception& error) {
    ReportError("ERROR PARSING THE SCENE: {}", error.what());
    return {};
  }
}

SceneFolder::Result unzipToDirectory(const fs::path& archive, const fs::path& folder) {
  const ZipFile zip(archive);
  const ZipFile::Result unpacked = zip.ExtractTo(folder);
  if (unpacked == ZipFile::Result::Done) return ReadScene(folder);
  ReportError("Could not {} the zip file", zip.Names().empty() ? "initialise" : "extract");
  return {.hasDiskError = unpacked == ZipFile::Result::CannotWrite};
}

// Replaces a folder by another one. If the game is killed in between, the old folder, the new one or none of
// them exists, but never a mixture.
bool ReplaceFolder(const fs::path& folder, const fs::path& replacement) {
  const fs::path backup = folder.string() + ".old";
  std::error_code error;
  Delete(backup);
  fs::rename(folder, backup, error);
  // The rename above fails if no level was stored yet. This one overwrites `error`, so only its
  // own outcome decides the result.
  fs::rename(replacement, folder, error);
  Delete(backup);
  return !error;
}

}  // namespace

std::string SceneFolder::SceneId() const {
  return ReadText(sceneDir_ / SCENE_ID_FILE).value_or("");
}

SceneFolder::Result SceneFolder::ReadStoredScene() const {
  const Result result = ReadScene(sceneDir_);
  // This also removes the id, so IsLevelOnDevice returns false and the next attempt downloads the
  // level.
  if (!result.scene) Delete(sceneDir_);
  return result;
}

SceneFolder::Result SceneFolder::Install(const fs::path& archive, const std::string& sceneId) const {
  const fs::path newFolder = sceneDir_.string() + ".new";
  Delete(newFolder);
  Result result = unzipToDirectory(archive, newFolder);
  Delete(archive);
  if (result.scene) {
    // The id is written before the swap, so a new folder never becomes the stored one without its
    // id.
    const bool isInstalled =
        WriteFile(newFolder / SCENE_ID_FILE, sceneId) && ReplaceFolder(sceneDir_, newFolder);
    if (!isInstalled) result = {.hasDiskError = true};
  }
  Delete(newFolder);
  return result;
}

}  // namespace HiddenObject
