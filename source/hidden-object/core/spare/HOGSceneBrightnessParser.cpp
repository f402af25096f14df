/*
 * Loads a scene from JSON, hands out pointers to its items for editing in place, and writes the
 * whole scene back.
 */
#include "hidden-object/core/spare/HOGSceneBrightnessParser.h"

#include "engine/files/Records.h"

namespace HiddenObject {

bool HOGSceneBrightnessParser::parseFromFile(const std::filesystem::path& sourcePath) {
  scene_ = {};
  return Engine::FromJsonText(Engine::ReadText(sourcePath).value_or(""), scene_, sourcePath.string());
}

// The pointers lead into scene_, so don't use them after the next parseFromFile, which replaces
// the scene.
std::vector<HogSceneItemVO*> HOGSceneBrightnessParser::normalItems() {
  std::vector<HogSceneItemVO*> items;
  for (HogSceneItemVO& layer : scene_.layers) {
    if (HOGSceneParser::IsItemToFind(layer, scene_)) items.push_back(&layer);
  }
  return items;
}

bool HOGSceneBrightnessParser::sceneToJSONFile(const std::filesystem::path& filePath) const {
  return Engine::SaveRecord(filePath, scene_);
}

}  // namespace HiddenObject
