/*
 * Chooses one branch of the A/B test and answers queries for its values. A load runs as a routine:
 * it downloads the JSON file, parses it, checks the minimum app version and copies the chosen
 * branch into selectedBranch and selectedWheel. If a step fails, the routine falls back to the
 * configuration saved on the device, then to built-in defaults, so the finishing callback runs
 * with usable values in either case. The Get functions read selectedBranch at the time of the
 * call, so their results can change after a load or when the player's level changes.
 */
#include "hidden-object/core/config/ConfApi.h"

#include "engine/application/Version.h"
#include "engine/base/Random.h"
#include "engine/files/Preferences.h"
#include "engine/files/Records.h"
#include "engine/routines/Background.h"
#include "engine/scene/World.h"
#include "game-bridge/CoreGame.h"
#include "hidden-object/core/helpers/Alerts.h"
#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/PlayerBranch.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;
using metagame::Api;
using Vantorel::RenovationGame::CoreGame;

namespace {

constexpr int kMaxDownloads = 3;
constexpr double kDownloadTimeoutSeconds = 8;
// A shorter text can't be a configuration. It is discarded, and the download is repeated.
constexpr size_t kMinConfigurationBytes = 21;

// The configuration values of one branch of the A/B test, as they are saved on the device. The id of the
// branch is saved with them, so that analytics reports the branch to which the values really belong.
struct SavedBranch {
  std::string id;
  ConfBranch numbers;
  FIELDS(id, numbers)
};

void DeleteDownloadedConfiguration() {
  if (!Delete(DataFolder() / ConfApi::CONFIG_JSON_FILENAME))
    ReportWarning("Could not delete the config.json");
}

// AnyKey is a variant of keys with different value types. The generic lambda works for each of
// them because they all have a name.
const char* NameOf(const Conf::AnyKey& anyKey) {
  return std::visit([](const auto& key) { return key.name; }, anyKey);
}

// Reports the values that the configuration doesn't contain. The game uses their defaults, so
// the mistake would stay unnoticed without this report.
void ReportMissingKeys(const std::string& abTestBranchId, const ConfBranch& configuration) {
  for (const Conf::AnyKey& key : Conf::kAll) {
    const char* name = NameOf(key);
    if (!configuration.contains(name))
      ReportError("Branch {} does not contain key: {}", abTestBranchId, name);
  }
}

// Returns whether the game is older than the minimum version. For each minimum version, only the first call
// can return true.
bool upgradeRequired(const AppVersionVO& minimum) {
  // The version itself is the preference key, for example "2.5.0", so a new minimum version starts
  // with no mark.
  const std::string key = fmt::format("{}.{}.{}", minimum.major, minimum.minor, minimum.dev);
  if (Preferences::GetText(key) == "applied") return false;
  // The mark is saved before the comparison, so it is also set when the game is new enough.
  Preferences::SetText(key, "applied");
  return AppVersionVO::Parse(AppVersion()) < minimum;
}

}  // namespace

// Treats an empty list like a missing key, so callers may use front() on a non-null result. The
// pointer leads into selectedBranch and must not be kept across a load.
const ValuesByLevel* ConfApi::FindValues(const std::string& key) const {
  const auto found = selectedBranch.find(key);
  return found != selectedBranch.end() && !found->second.empty() ? &found->second : nullptr;
}

int ConfApi::Get(const ConfKey<int>& key) const {
  const ValuesByLevel* values = FindValues(key.name);
  // Only configured values are limited; the fallback is returned as it is. With a range of 1 to
  // 10, a configured 50 gives 10. std::clamp requires that least is not greater than most.
  return values ? std::clamp(IntAt(*values, Api::GetLevel()), key.least, key.most) : key.fallback;
}

float ConfApi::Get(const ConfKey<float>& key) const {
  const ValuesByLevel* values = FindValues(key.name);
  return values ? std::clamp(FloatAt(*values, Api::GetLevel()), key.least, key.most) : key.fallback;
}

bool ConfApi::Get(const ConfKey<bool>& key) const {
  const ValuesByLevel* values = FindValues(key.name);
  // Flags ignore the player's level: the first entry counts for all levels. Only exactly 1 means
  // true.
  return values ? values->front().val == 1 : key.fallback;
}

const ValuesByLevel* ConfApi::FindValuesOrReportError(const char* functionNameForReport,
                                                      const std::string& key) const {
  // The key is missing either because the loaded branch lacks it or because no branch is loaded
  // yet. The two cases get different reports.
  const ValuesByLevel* values = FindValues(key);
  if (values) return values;
  if (branchLoaded) {
    ReportError("Branch {} does not contain key: {}", selectedBranchID, key);
  } else {
    ReportError("ConfApi | {} with branchLoaded: False", functionNameForReport);
  }
  return nullptr;
}

int ConfApi::getInt(const std::string& configurationKey) const {
  const ValuesByLevel* values = FindValuesOrReportError("getIntCalled", configurationKey);
  // Returns -1 for a missing value, which a caller can't tell from a configured -1.
  return values ? IntAt(*values, Api::GetLevel()) : -1;
}

float ConfApi::getFloat(const std::string& configurationKey) const {
  const ValuesByLevel* values = FindValuesOrReportError("getFloat", configurationKey);
  return values ? FloatAt(*values, Api::GetLevel()) : -1;
}

bool ConfApi::getBool(const std::string& configurationKey) const {
  const ValuesByLevel* values = FindValuesOrReportError("getBool", configurationKey);
  return values && values->front().val == 1;
}

void ConfApi::load(std::function<void(bool)> onLoadingFinished,
                   std::function<void(const std::string&)> onError) {
  ReportInformation("ConfigAPI | load, UseRemoteConfigForABTesting: {}",
                    CoreGame::UseRemoteConfigForABTesting);
  onConfLoadingFinished_ = std::move(onLoadingFinished);
  onError_ = std::move(onError);
  // An empty id makes chooseTheConfigBranch draw a random branch.
  selectedBranchID = CoreGame::UseRemoteConfigForABTesting ? Shared<PlayerBranch>().name
                                                           : Preferences::GetText(SELECTED_BRANCH_ID_KEY);
  StartDownload();
}

void ConfApi::StartDownload() {
  isUpgradeRequired = false;
  // Stops a download that is still running, so that two routines don't write the same file and
  // both call the callback.
  download_.Stop();
  download_ = World::Current().routines.Start(DownloadAndUseConfiguration(), this);
}

Routine ConfApi::DownloadAndUseConfiguration() {
  const auto file = DataFolder() / CONFIG_JSON_FILENAME;
  std::string text;
  // Only a text that is too short leads to another attempt. A failed transfer ends the loop at
  // once, and the saved configuration is used without further waiting.
  for (int attempt = 0; attempt < kMaxDownloads; ++attempt) {
    const auto transfer =
        Shared<Cdn>().Download(CONFIG_JSON_FILENAME, file, {.timeout = kDownloadTimeoutSeconds});
    const HttpResponse response = co_await transfer;
    if (!response.Succeeded()) {
      ReportWarning("{} Loading config.json", response.error);
      break;
    }
    text = ReadText(file).value_or("");
    const bool isLongEnoughForConfiguration = text.size() >= kMinConfigurationBytes;
    if (isLongEnoughForConfiguration) break;
    // After the last attempt, the empty text tells the code below that there is no usable
    // download.
    text.clear();
    DeleteDownloadedConfiguration();
  }
  if (text.empty()) {
    UseSavedOrDefaultConfiguration();
  } else {
    CheckAppVersionAndUseConfiguration(text);
  }
  // Calls a copy, because the callback may replace the member through load or SetOnLoadingFinished
  // while it is still running.
  if (const auto callback = onConfLoadingFinished_) callback(isUpgradeRequired);
}

void ConfApi::CheckAppVersionAndUseConfiguration(const std::string& jsonText) {
  try {
    // Parse throws before any member is changed, so the fallback in the handler starts from the
    // previous state.
    const ConfDocument document = ConfDocument::Parse(jsonText);
    isUpgradeRequired = upgradeRequired(document.meta.minCompatibleVersion);
    chooseTheConfigBranch(document);
  } catch (const JsonProblem& problem) {
    ReportError("Conf API | JSON Could not be parsed {}", problem.what());
    ReportInformation("Config could not be parsed 2, please try again");
    DiscardInvalidConfiguration();
  }
}

void ConfApi::DiscardInvalidConfiguration() {
  DeleteDownloadedConfiguration();
  UseSavedOrDefaultConfiguration();
  // This runs before the routine calls onConfLoadingFinished_, and the replacement values are
  // already in place.
  if (onError_) onError_(Localisation::translate("Game Configuration not loaded"));
}

void ConfApi::chooseTheConfigBranch(const ConfDocument& downloaded) {
  if (selectedBranchID.empty()) SelectRandomAbTestBranch(downloaded);
  // Only a branch that was found under the selected id is saved to the device.
  if (TryUseAbTestBranch(downloaded, selectedBranchID)) return SaveConfigurationToDevice(downloaded);

  // The report must come before the fallbacks, because they overwrite selectedBranchID.
  ReportError("ConfAPI | chooseTheConfigBranch: there is no branch \"{}\"", selectedBranchID);
  DeleteDownloadedConfiguration();
  if (TryUseSavedConfiguration() || TryUseFirstAvailableAbTestBranch(downloaded)) return;
  UseDefaultConfigurationAndAlertPlayer();
}

void ConfApi::SelectRandomAbTestBranch(const ConfDocument& downloaded) {
  const int randomPercent = Shared<Random>().Below(100);
  selectedBranchID = downloaded.meta.ChooseAbTestBranch(randomPercent);
  // Keeps the player in the same branch at later starts. The id is saved before it is known
  // whether the document contains that branch.
  Preferences::SetText(SELECTED_BRANCH_ID_KEY, selectedBranchID);
}

bool ConfApi::TryUseFirstAvailableAbTestBranch(const ConfDocument& document) {
  // any_of stops at the first success, so the order in the meta data decides. If it lists A and B
  // but only B has values, B is used.
  return std::ranges::any_of(document.meta.branches, [&](const BranchMetaVO& entry) {
    return TryUseAbTestBranch(document, entry.branch);
  });
}

// Changes no member unless the branch exists. A branch without a prize wheel leaves selectedWheel
// as it was.
bool ConfApi::TryUseAbTestBranch(const ConfDocument& document, const std::string& id) {
  if (document.meta.branches.empty() || !document.branches_dic.contains(id)) return false;
  ReportInformation("onRemoteBranchLoaded | selectedBranchID: {}", id);
  selectedBranchID = id;
  selectedBranch = document.branches_dic.at(id);
  if (document.prizeWheels.contains(id)) selectedWheel = document.prizeWheels.at(id);
  ReportMissingKeys(id, selectedBranch);
  branchLoaded = true;
  return true;
}

// Saves the downloaded configuration, so that the next start can use it if there is no network. The files are
// written in the background.
void ConfApi::SaveConfigurationToDevice(const ConfDocument& downloaded) const {
  const bool hasPrizeWheel = downloaded.prizeWheels.contains(selectedBranchID);
  // The lambda owns copies, because the members can change while the files are being written. The
  // wheel is written only after the branch was saved successfully.
  Background::Run([folder = DataFolder(), branch = SavedBranch{selectedBranchID, selectedBranch},
                   wheel = selectedWheel, hasPrizeWheel] {
    return SaveRecord(folder / SAVED_CONFIG_FILE, branch) &&
           (!hasPrizeWheel || SaveRecord(folder / SAVED_WHEEL_FILE, wheel));
  });
}

void ConfApi::UseSavedOrDefaultConfiguration() {
  if (TryUseSavedConfiguration()) return ReportWarning("Using the saved configuration");
  UseDefaultConfigurationAndAlertPlayer();
}

void ConfApi::UseDefaultConfigurationAndAlertPlayer() {
  UseDefaultConfiguration();
  Shared<Alerts>().ShowAlert(
      Localisation::translate("Game Configuration not loaded"),
      Localisation::translate(
          "Please make sure you have internet connection, restart the game and try again."));
}

void ConfApi::UseDefaultConfiguration() {
  ReportWarning("Using the built-in defaults of the configuration");
  // Makes GET_REMOTE_CONF return "N/A", since defaults belong to no branch. The id in the
  // preferences stays, so the next load can try that branch again.
  selectedBranchID.clear();
  // Set fills both number fields of an entry, so a default of 2.5 is stored as 2 and 2.5. Entries
  // whose keys are not in kAll are left alone.
  for (const Conf::AnyKey& any : Conf::kAll)
    std::visit([this](const auto& key) { Set(key, key.fallback); }, any);
  selectedWheel = kDefaultWheel;
  branchLoaded = true;
}

bool ConfApi::TryUseSavedConfiguration() {
  LoadSavedData();
  // Also true if an earlier load has set branchLoaded; the values in memory then stay in use.
  return branchLoaded;
}

void ConfApi::LoadSavedData() {
  LoadRecord(DataFolder() / SAVED_WHEEL_FILE, selectedWheel);
  // Reads into a local record, so a missing or empty file leaves the current branch untouched. The
  // wheel has its own file and is loaded independently.
  SavedBranch saved;
  if (!LoadRecord(DataFolder() / SAVED_CONFIG_FILE, saved) || saved.numbers.empty()) return;
  selectedBranchID = std::move(saved.id);
  selectedBranch = std::move(saved.numbers);
  branchLoaded = true;
}

std::string ConfApi::GET_REMOTE_CONF() {
  const std::string& id = Instance().selectedBranchID;
  return id.empty() ? "N/A" : id;
}

std::string ConfApi::GET_LEVEL_AB_CONF() {
  const auto& levelConfig = Instance().levelConfig;
  // An empty result means that there is no level configuration, while "N/A" means that there is
  // one without a name.
  if (!levelConfig) return "";
  return levelConfig->name.empty() ? "N/A" : levelConfig->name;
}

void ConfApi::DebugForceSetConfigBranchID(const std::string& abTestBranchId) {
  // Changes only the id. The values of the previous branch stay in use until the next download.
  selectedBranchID = CoreGame::Instance().configBranch = abTestBranchId;
  Preferences::SetText(SELECTED_BRANCH_ID_KEY, abTestBranchId);
}

void ConfApi::DebugForceDownloadConfigJson() {
  DeleteDownloadedConfiguration();
  Delete(DataFolder() / SAVED_CONFIG_FILE);
  // Calls StartDownload and not load, so the callbacks and the selected branch id are kept.
  StartDownload();
}

}  // namespace HiddenObject
