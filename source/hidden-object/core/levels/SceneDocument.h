#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Maths.h"

namespace HiddenObject {

// One layer of a scene. Places are scene pixels from the top left, y downwards.
struct HogSceneItemVO {
  std::string name;
  std::string source;  // a frame of the sheet, or a file of the package
  int x = 0, y = 0;
  std::string type;
  int width = 0, height = 0;
  int layerId = 0;
  bool visible = false;
  std::string blendMode;
  float opacity = 0, brightness = 0;
  FIELDS(name, source, x, y, type, width, height, layerId, visible, blendMode, opacity, brightness)

  // Found out while loading.
  int index = 0;  // in AllItems: later layers lie in front
  bool tooClose2Border = false, loadFromExternalPNG = false, textureNotFound = false;

  Engine::Rect Area() const { return {float(x), float(y), float(width), float(height)}; }
};

// "psd-data.json" as it is written.
struct HOGSceneVO {
  int width = 0, height = 0;
  std::string name, fileVersion, composite;
  std::vector<HogSceneItemVO> layers;
  FIELDS(width, height, name, fileVersion, composite, layers)
};

// The layers of a scene, sorted by what they are for.
struct SceneDocument {
  // The strips along the edges, which a screen may cut off, as shares of the scene.
  static constexpr float UnsafeHBorderRatio = 0.08f, UnsafeVBorderRatio = 0.07f;

  std::string SceneName;
  int SceneWid = 0, SceneHei = 0;
  std::vector<HogSceneItemVO> AllItems;
  std::vector<HogSceneItemVO> normalItems;  // can be found; each has a picture
  std::vector<HogSceneItemVO> fgItems;      // scenery in front of the background
  HogSceneItemVO bgItem;
  std::optional<HogSceneItemVO> fgItem;  // lies over the whole scene
};

namespace HOGSceneParser {

// Says whether there is a picture for a layer; `loadFromExternalPNG` tells where to look.
using HasPicture = std::function<bool(const HogSceneItemVO&)>;

// Throws std::runtime_error, which says what is wrong.
SceneDocument Parse(const std::string& text, const HasPicture& hasPicture);

// Neither scenery nor as large as the scene.
bool IsItem(const HogSceneItemVO& layer, const HOGSceneVO& scene);

}  // namespace HOGSceneParser
}  // namespace HiddenObject
