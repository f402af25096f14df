#pragma once

#include <map>

#include "Json.h"
#include "museum/PaintedModel.h"
#include "museum/RoomContents.h"

namespace ContentBuilder {

// Returns an id that depends only on the name, because players' saves contain it.
int IdOf(const std::string& name);
int PictureIdOf(const Look& look);
int MeshIdOf(const Look& look);

// Measurements from painting the looks, by the name of the look.
struct LookMeasurements {
  std::map<std::string, ModelBounds> bounds;     // bounding boxes of models
  std::map<std::string, vec2> blockedFractions;  // see BlockedFraction
  std::map<std::string, vec2> tiles;             // size of a drawing in floor tiles
  std::map<std::string, Json> reliefs;           // height maps of models
};

// Returns the records of all objects, looks and waypoints in the rooms. Throws an exception if two of them
// have the same id.
Json RecordsOf(const std::vector<RoomContents>& rooms, const LookMeasurements& measurements);

}  // namespace ContentBuilder
