#pragma once

#include <functional>

#include "engine/routines/Routine.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/config/ConfDocument.h"
#include "hidden-object/core/config/ConfKeys.h"
#include "hidden-object/core/config/LevelConfigManager.h"

namespace HiddenObject {

// The game's tuning, fetched at every start, and read at the level that the player has reached on the main
// track.
class ConfApi : public Engine::Object {
 public:
  static constexpr char CONFIG_JSON_FILENAME[] = "config.json";
  static constexpr char SAVED_CONFIG_FILE[] = "config.dat";
  static constexpr char SAVED_WHEEL_FILE[] = "wheel.dat";
  static constexpr char SELECTED_BRANCH_ID_KEY[] = "selectedBranchIDKey";

  static ConfApi& Instance() { return Engine::Shared<ConfApi>(); }

  // Always within the key's range, and its fallback when the branch lacks it or none is loaded.
  int Get(const ConfKey<int>& key) const;
  float Get(const ConfKey<float>& key) const;
  bool Get(const ConfKey<bool>& key) const;
  // For tests and developers: this value at every level, until the next load.
  template <class T>
  void Set(const ConfKey<T>& key, std::type_identity_t<T> value) {
    selectedBranch[key.name] = {{.val = static_cast<int>(value), .val_f = static_cast<float>(value)}};
  }

  // As the document has them, unchecked: -1 or false for what is missing.
  float getFloat(const std::string& prop) const;
  bool getBool(const std::string& prop) const;

  // Always finishes, once, and with a branch loaded: the fetched one, else the saved one, else the built-in
  // one. `onError` is told before that of a document that makes no sense.
  void load(std::function<void(bool upgradeRequired)> onLoadingFinished,
            std::function<void(const std::string&)> onError = {});
  // What the last download has left on the device, if anything.
  void LoadSavedData();

  // The branch, for analytics.
  static std::string GET_REMOTE_CONF();
  static std::string GET_LEVEL_AB_CONF();

  void DebugForceSetConfigBranchID(const std::string& branchID);
  void DebugForceDownloadConfigJson();
  // In place of the one that `load` was given.
  void SetOnLoadingFinished(std::function<void(bool)> call) { onConfLoadingFinished_ = std::move(call); }

  std::string selectedBranchID;
  ConfBranch selectedBranch;
  WheelConf selectedWheel = kBuiltInWheel;
  bool branchLoaded = false, isUpgradeRequired = false;
  std::optional<LevelABConfigVO> levelConfig;

  // Spare: nothing calls these at present.
  int getInt(const std::string& prop) const;

 private:
  const LevelCurve* Find(const std::string& key) const;
  const LevelCurve* FindUnchecked(const char* getter, const std::string& key) const;
  void StartDownload();
  Engine::Routine Download();
  void Accept(const std::string& text);
  void chooseTheConfigBranch(const ConfDocument& document);
  void FallBack();

  std::function<void(bool)> onConfLoadingFinished_;
  std::function<void(const std::string&)> onError_;
  Engine::RoutineHandle download_;
};

}  // namespace HiddenObject
