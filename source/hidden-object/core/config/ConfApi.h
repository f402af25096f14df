#pragma once

#include <functional>

#include "engine/routines/Routine.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/config/ConfDocument.h"
#include "hidden-object/core/config/ConfKeys.h"
#include "hidden-object/core/config/LevelConfigManager.h"

namespace HiddenObject {

// The game's configuration: values that designers can change, such as prices and durations. It is downloaded
// at each start. A value can depend on the level that the player has reached on the main track, which is the
// series of normal levels.
class ConfApi : public Engine::Object {
 public:
  static constexpr char CONFIG_JSON_FILENAME[] = "config.json";
  static constexpr char SAVED_CONFIG_FILE[] = "config.dat";
  static constexpr char SAVED_WHEEL_FILE[] = "wheel.dat";
  static constexpr char SELECTED_BRANCH_ID_KEY[] = "selectedBranchIDKey";

  static ConfApi& Instance() { return Engine::Shared<ConfApi>(); }

  // The functions named Get return the current value. Numbers are limited to the range of the key. If the
  // configuration doesn't contain the value or is not loaded, the functions return the key's default.
  int Get(const ConfKey<int>& key) const;
  float Get(const ConfKey<float>& key) const;
  bool Get(const ConfKey<bool>& key) const;
  // Sets the value for all levels until the configuration is loaded again.
  template <class T>
  void Set(const ConfKey<T>& key, std::type_identity_t<T> value) {
    selectedBranch[key.name] = {{.val = static_cast<int>(value), .val_f = static_cast<float>(value)}};
  }

  // Spare: nothing calls getFloat and getBool at present. They return the current value without limiting it
  // to a range. If the value is missing, getFloat returns -1 and getBool returns false. For a key whose
  // values are not floating-point numbers, getFloat returns 0.
  float getFloat(const std::string& configurationKey) const;
  bool getBool(const std::string& configurationKey) const;

  // Downloads the configuration. If that fails, the configuration that was saved after an earlier download is
  // loaded. If there is no saved configuration, the built-in defaults are used. In each case,
  // `onLoadingFinished` is called when the values are available. If the downloaded file is invalid, `onError`
  // is called first, with a message for the player.
  void load(std::function<void(bool isUpgradeRequired)> onLoadingFinished,
            std::function<void(const std::string&)> onError = {});
  // Loads the configuration that was saved on the device after an earlier download, if there is one.
  void LoadSavedData();

  // Returns the id of the branch of the A/B test, or "N/A" if there is none.
  static std::string GET_REMOTE_CONF();
  // Returns the name of the level order that an A/B test uses, or an empty text if there is none.
  static std::string GET_LEVEL_AB_CONF();

  void DebugForceSetConfigBranchID(const std::string& abTestBranchId);
  void DebugForceDownloadConfigJson();
  // Replaces the callback that was passed to `load`.
  void SetOnLoadingFinished(std::function<void(bool isUpgradeRequired)> callback) {
    onConfLoadingFinished_ = std::move(callback);
  }

  std::string selectedBranchID;
  ConfBranch selectedBranch;
  WheelConf selectedWheel = kDefaultWheel;
  bool branchLoaded = false, isUpgradeRequired = false;
  std::optional<LevelABConfigVO> levelConfig;

  // Spare: nothing calls this function at present.
  int getInt(const std::string& configurationKey) const;

 private:
  const ValuesByLevel* FindValues(const std::string& key) const;
  const ValuesByLevel* FindValuesOrReportError(const char* functionNameForReport,
                                               const std::string& key) const;
  void StartDownload();
  Engine::Routine DownloadAndUseConfiguration();
  void CheckAppVersionAndUseConfiguration(const std::string& jsonText);
  void DiscardInvalidConfiguration();
  void chooseTheConfigBranch(const ConfDocument& downloadedConfiguration);
  void SelectRandomAbTestBranch(const ConfDocument& downloadedConfiguration);
  bool TryUseAbTestBranch(const ConfDocument& document, const std::string& branchId);
  void SaveConfigurationToDevice(const ConfDocument& downloaded) const;
  bool TryUseFirstAvailableAbTestBranch(const ConfDocument& document);
  bool TryUseSavedConfiguration();
  void UseSavedOrDefaultConfiguration();
  void UseDefaultConfigurationAndAlertPlayer();
  void UseDefaultConfiguration();

  std::function<void(bool)> onConfLoadingFinished_;
  std::function<void(const std::string&)> onError_;
  Engine::RoutineHandle download_;
};

}  // namespace HiddenObject
