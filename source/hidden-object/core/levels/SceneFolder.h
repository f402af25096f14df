#pragma once

#include <filesystem>

#include "hidden-object/core/levels/LoadedScene.h"

namespace HiddenObject {

// The one scene that lies unpacked on the device. It only ever gives way to another that is known to be good.
// Safe on any thread, one call at a time.
class SceneFolder {
 public:
  struct Result {
    std::shared_ptr<const LoadedScene> scene;  // none after a failure, which has been reported
    bool diskRefused = false;
  };

  explicit SceneFolder(const std::filesystem::path& dataFolder) : sceneDir_(dataFolder / "scene") {}

  // Such as "attic_1"; empty when there is none.
  std::string SceneId() const;
  // A scene that turns out to be damaged is deleted.
  Result Read() const;
  // Uses up the archive.
  Result Install(const std::filesystem::path& archive, const std::string& sceneId) const;

 private:
  std::filesystem::path sceneDir_;
};

}  // namespace HiddenObject
