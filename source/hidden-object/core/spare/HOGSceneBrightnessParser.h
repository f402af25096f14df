#pragma once

#include <filesystem>

#include "hidden-object/core/levels/SceneDocument.h"

namespace HiddenObject {

// For a tool that measures the brightness of the items in a level's picture and saves it in "psd-data.json".
class HOGSceneBrightnessParser {
 public:
  bool parseFromFile(const std::filesystem::path& sourcePath);
  // Returns the items, including those that are switched off.
  std::vector<HogSceneItemVO*> normalItems();
  [[nodiscard]] bool sceneToJSONFile(const std::filesystem::path& filePath) const;

 private:
  HOGSceneVO scene_;
};

}  // namespace HiddenObject
