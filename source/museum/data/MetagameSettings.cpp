/*
 * Loads the museum's settings at construction, and the larger story files when they are first
 * needed. Files that the settings name go through ReadTextOr, which substitutes empty JSON, so a
 * missing file gives empty data and a logged error. The parsed game data and furniture rewards are
 * kept for later calls.
 */
#include "museum/data/MetagameSettings.h"

#include "engine/files/Content.h"
#include "engine/routines/Background.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr char kSettingsFile[] = "museum/settings.json";

std::string ReadTextOr(const std::string& file, const char* fallback) {
  // An empty path means that the setting isn't used, so it isn't reported.
  if (file.empty()) return fallback;
  if (auto text = ReadContentText(file)) return std::move(*text);
  ReportError("{}: there is no file {}", kSettingsFile, file);
  return fallback;
}

std::shared_ptr<const RenoJsonContainer> ReadGameData(const std::string& file) {
  return std::make_shared<RenoJsonContainer>(RenoJsonContainer::FromText(ReadTextOr(file, "{}"), file));
}

}  // namespace

MetagameSettings::MetagameSettings() {
  Json json = Json::object();
  FromJsonText(ReadContentText(kSettingsFile).value_or("{}"), json, kSettingsFile);
  JsonReader(kSettingsFile).ReadAndReportUnknownMembers(json, *this);
  // This has to come after the settings are read, because they supply AssetPacksFile.
  FromJsonText(ReadTextOr(AssetPacksFile, "[]"), AssetBundlesGroups, AssetPacksFile);
}

const std::shared_ptr<const RenoJsonContainer>& MetagameSettings::RenovationGameData() {
  if (!gameData_) gameData_ = ReadGameData(GameDataFile);
  return gameData_;
}

Routine MetagameSettings::ReadGameDataFileInBackground() {
  if (gameData_) co_return;
  const auto data = co_await Background::Run([file = GameDataFile] { return ReadGameData(file); });
  // RenovationGameData() may have read the file during the wait. Its object is kept then, so that
  // all callers share one.
  if (!gameData_) gameData_ = data;
}

const FurnitureRewardGroups& MetagameSettings::FurnitureRewardGroups() {
  if (furnitureRewards_) return *furnitureRewards_;
  std::vector<FurnitureRewardGroup> groups;
  FromJsonText(ReadTextOr(FurnitureRewardsFile, "[]"), groups, FurnitureRewardsFile);
  try {
    return furnitureRewards_.emplace(groups);
  } catch (const std::invalid_argument& problem) {
    ReportError("{}: {}", FurnitureRewardsFile, problem.what());
    // The empty groups are stored too, so later calls neither read the file nor report the problem
    // again.
    return furnitureRewards_.emplace();
  }
}

}  // namespace Vantorel::Museum
