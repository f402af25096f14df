#pragma once

#include <filesystem>

#include "hidden-object/core/levels/SceneDocument.h"

namespace HiddenObject {

// For a tool that measures how bright the things of a scene are and writes that back into its layer document.
class HOGSceneBrightnessParser {
 public:
  bool parseFromFile(const std::filesystem::path& sourcePath);
  // Hidden ones too.
  std::vector<HogSceneItemVO*> normalItems();
  [[nodiscard]] bool sceneToJSONFile(const std::filesystem::path& filePath) const;

 private:
  HOGSceneVO scene_;
};

}  // namespace HiddenObject
