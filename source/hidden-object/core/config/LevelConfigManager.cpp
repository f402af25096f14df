/*
 * Hands a level order to one of two callbacks, taking it from a saved file if there is one; the ID
 * matters only when there is none. Both routes end in Parse, which reads from disk, so a download
 * has to be at that path before Parse runs.
 */
#include "hidden-object/core/config/LevelConfigManager.h"

#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/helpers/LenientJson.h"

namespace HiddenObject {

using namespace Engine;

namespace {

std::filesystem::path ConfigFile() {
  return DataFolder() / "levelConfig.json";
}

}  // namespace

LevelConfigManager::LevelConfigManager(const std::string& id,
                                       std::function<void(const LevelABConfigVO&)> onLoaded,
                                       std::function<void()> onFail)
    : onLoaded_(std::move(onLoaded)), onFail_(std::move(onFail)) {
  ReportInformation("LevelConfigManager {}", id);
  if (Exists(ConfigFile())) {
    Parse();
  } else if (!id.empty()) {
    Download(id);
  } else {
    // Like a parse of a saved file, this failure is reported before the constructor returns, so
    // the callback can't rely on the finished object.
    ReportError("level congif ID is empty");
    onFail_();
  }
}

void LevelConfigManager::Download(const std::string& id) {
  const Cdn& cdn = Shared<Cdn>();
  ReportInformation("downloadLevelConfig2Device | jsonFILEURL: {}", cdn.AddressOf(id + ".json"));
  cdn.Download(id + ".json", ConfigFile())->Then(*this, [this](const HttpResponse& answer) {
    ReportInformation("result.webRequest.responseCode: {}", answer.code);
    if (answer.Succeeded()) return Parse();
    ReportWarning("LevelConfigManager | error downloading level config file!");
    onFail_();
  });
}

void LevelConfigManager::Parse() {
  const auto config = ReadLeniently<LevelABConfigVO>(ReadText(ConfigFile()).value_or(""),
                                                     "COULD NOT PARSE LEVELS A/B COnfig JSON");
  if (config) return onLoaded_(*config);
  ReportInformation("Deleting file");
  // Deleted before the callback runs, so that a new manager created there downloads again instead
  // of meeting the same broken file.
  Delete(ConfigFile());
  onFail_();
}

}  // namespace HiddenObject
