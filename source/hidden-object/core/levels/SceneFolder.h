#pragma once

#include <filesystem>

#include "hidden-object/core/levels/LoadedScene.h"

namespace HiddenObject {

// The folder on the device with the unpacked files of one level. They are replaced only when the files of
// another level have been read successfully. The functions can be called on any thread, but only one at a
// time.
class SceneFolder {
 public:
  struct Result;

  explicit SceneFolder(const std::filesystem::path& dataFolder) : sceneDir_(dataFolder / "scene") {}

  // Returns the id of the stored level picture, such as "attic_1", or an empty text if there is none.
  std::string SceneId() const;
  // Reads the stored files. If they are damaged, they are deleted.
  Result ReadStoredScene() const;
  // Unpacks the archive and replaces the stored files by its content. The archive is deleted, also after an
  // error.
  Result Install(const std::filesystem::path& archive, const std::string& sceneId) const;

  struct Result {
    std::shared_ptr<const LoadedScene> scene;  // null after an error
    bool hasDiskError = false;
  };

 private:
  std::filesystem::path sceneDir_;
};

}  // namespace HiddenObject
