#pragma once

#include <string>
#include <vector>

#include "engine/base/Fields.h"

namespace Vantorel::Museum {

// Names one picture, mesh, sound, film or text.
struct AssetDefinition {
  int AssetId = 0;
  std::string Type;       // "Image", "Texture", "Mesh", "Audio", "Video", ...
  std::string Address;    // where it was made from; one that ends in "empty.png" is shown as nothing
  std::string RemoteUrl;  // where it is downloaded from unless it is built in
  int PixelWidth = 0, PixelHeight = 0;
  bool ForceInclude = false;
  FIELDS(AssetId, Type, Address, RemoteUrl, PixelWidth, PixelHeight, ForceInclude)
};

// Assets that are used together, such as a pool of music.
struct AssetGroupDefinition {
  int AssetGroupId = 0;
  std::string Type, Name;
  std::vector<int> AssetIds;
  FIELDS(AssetGroupId, Type, Name, AssetIds)
};

}  // namespace Vantorel::Museum
