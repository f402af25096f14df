#pragma once

#include <functional>

#include "hidden-object/core/helpers/Alerts.h"
#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/levels/LevelConfigVO.h"
#include "hidden-object/core/levels/SceneFolder.h"

namespace HiddenObject {

// Gets the scene of a level ready without holding up a frame: from memory, from the device, or from the
// content address. After a failure the player chooses between another try and quitting.
class ScenePackageStore : public Engine::Object {
 public:
  using Loaded = std::function<void(std::shared_ptr<const LoadedScene>)>;

  ScenePackageStore(const Cdn& cdn, Alerts& alerts) : cdn_(cdn), alerts_(alerts) {}

  // Whether its package lies unpacked on the device.
  static bool HasFilesFor(const LevelConfigVO& level);
  // Calls back in a later frame. Takes the place of a load that is under way.
  void Load(const LevelConfigVO& level, Loaded onLoaded);

 private:
  Engine::Routine KeepTrying(LevelConfigVO level, Loaded onLoaded);
  Engine::Routine Try(LevelConfigVO level);
  Engine::Routine loadSceneZip(LevelConfigVO level);
  Engine::Routine Take(std::function<SceneFolder::Result()> job, std::string sceneId);

  const Cdn& cdn_;
  Alerts& alerts_;
  Engine::RoutineHandle loading_;
  Engine::Http::Transfer transfer_;
  std::shared_ptr<Engine::Pending<SceneFolder::Result>> job_;
  std::string problem_;  // of the last try, for the player; empty when it was the connection

  std::shared_ptr<const LoadedScene> scene_;
  std::string sceneId_;
};

}  // namespace HiddenObject
