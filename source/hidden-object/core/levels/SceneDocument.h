#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Maths.h"

namespace HiddenObject {

// One layer of the picture of a level. Its position is in pixels from the top left corner of the picture, and
// y points down.
struct HogSceneItemVO {
  std::string name;
  std::string source;  // the name of a picture in the sprite sheet, or of a separate file
  int x = 0, y = 0;
  std::string type;
  int width = 0, height = 0;
  int layerId = 0;
  bool visible = false;
  std::string blendMode;
  float opacity = 0, brightness = 0;
  FIELDS(name, source, x, y, type, width, height, layerId, visible, blendMode, opacity, brightness)

  // These members are not in the file. They are set while the level is loaded.
  int index = 0;  // the index in AllItems; layers with a higher index are in front
  bool tooClose2Border = false, loadFromExternalPNG = false, textureNotFound = false;

  Engine::Rect Area() const { return {float(x), float(y), float(width), float(height)}; }
};

// The content of "psd-data.json", which describes the layers of a level's picture.
struct HOGSceneVO {
  int width = 0, height = 0;
  std::string name, fileVersion, composite;
  std::vector<HogSceneItemVO> layers;
  FIELDS(width, height, name, fileVersion, composite, layers)
};

// The layers of a level's picture, grouped by their purpose.
struct SceneDocument {
  // The size of the strips along the edges that some screens cut off, as a fraction of the picture's width
  // and height.
  static constexpr float UnsafeHBorderRatio = 0.08f, UnsafeVBorderRatio = 0.07f;

  std::string SceneName;
  int SceneWid = 0, SceneHei = 0;
  std::vector<HogSceneItemVO> AllItems;
  std::vector<HogSceneItemVO> normalItems;  // the items that the player can find; each has a picture
  std::vector<HogSceneItemVO> fgItems;      // scenery in front of the background
  HogSceneItemVO bgItem;
  std::optional<HogSceneItemVO> fgItem;  // the foreground, in front of all other layers
};

namespace HOGSceneParser {

// Returns whether the picture of a layer exists. The layer's member `loadFromExternalPNG` tells whether it is
// a separate file or part of the sprite sheet.
using HasPictureCallback = std::function<bool(const HogSceneItemVO&)>;

// Reads the text of "psd-data.json". Throws std::runtime_error with a description of the problem.
SceneDocument Parse(const std::string& jsonText, const HasPictureCallback& hasPicture);

// Returns whether the layer is an item, and not scenery. A layer as large as the whole picture is scenery.
bool IsItemToFind(const HogSceneItemVO& layer, const HOGSceneVO& scene);

}  // namespace HOGSceneParser
}  // namespace HiddenObject
