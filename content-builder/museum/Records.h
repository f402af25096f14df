#pragma once

#include <map>

#include "Json.h"
#include "museum/ModelSprite.h"
#include "museum/RoomContents.h"

namespace ContentBuilder {

// Returns an id that depends only on the name, because players' saves contain it.
int MakeRecordIdFromName(const std::string& name);
int PictureAssetIdOf(const ObjectDesign& design);
int MeshAssetIdOf(const ObjectDesign& design);

// Measurements of furniture, floors and wallpapers. The keys of all maps are names of designs, such as
// "lobby/bench/velvet".
struct ObjectMeasurements {
  std::map<std::string, ModelBounds> modelBounds;
  // See ObstacleSizeRelativeToModel.
  std::map<std::string, vec2> obstacleSizesRelativeToModels;
  std::map<std::string, vec2>
      floorTilesPerDrawing;  // size of a wallpaper's or floor's drawing in floor tiles
  std::map<std::string, Json> modelHeightMaps;
};

// Returns the museum's database records of all objects, their designs and the waypoints in the rooms. Throws
// an exception if two of them have the same id.
Json MakeDatabaseRecords(const std::vector<RoomContents>& rooms, const ObjectMeasurements& measurements);

}  // namespace ContentBuilder
