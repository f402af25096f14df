#pragma once

#include <functional>

#include "hidden-object/core/helpers/Alerts.h"
#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/levels/LevelConfigVO.h"
#include "hidden-object/core/levels/SceneFolder.h"

namespace HiddenObject {

// Loads the picture of a level from memory, from the device or from the content server, without blocking the
// frame loop. After an error, the player is asked whether to retry or quit.
class ScenePackageStore : public Engine::Object {
 public:
  using Loaded = std::function<void(std::shared_ptr<const LoadedScene>)>;

  ScenePackageStore(const Cdn& cdn, Alerts& alerts) : cdn_(cdn), alerts_(alerts) {}

  // Returns whether the files of the level are on the device, which keeps the files of one level only.
  static bool IsLevelOnDevice(const LevelConfigVO& level);
  // Loads the picture and calls `onLoaded` in a later frame. Cancels an earlier call that has not finished.
  void Load(const LevelConfigVO& level, Loaded onLoaded);

 private:
  Engine::Routine LoadWithRetries(LevelConfigVO level, Loaded onLoaded);
  Engine::Routine LoadOnce(LevelConfigVO level);
  Engine::Routine loadSceneZip(LevelConfigVO level);
  Engine::Routine RunLoadingJob(std::function<SceneFolder::Result()> job, std::string sceneId);

  const Cdn& cdn_;
  Alerts& alerts_;
  Engine::RoutineHandle loading_;
  Engine::Http::Transfer download_;
  std::shared_ptr<Engine::Pending<SceneFolder::Result>> readingOrInstalling_;
  // The message that tells the player why loading has failed. If it is empty, the player is told that there
  // is no internet connection.
  std::string errorMessage_;

  std::shared_ptr<const LoadedScene> scene_;
  std::string sceneId_;
};

}  // namespace HiddenObject
