#pragma once

#include <map>

#include "Json.h"
#include "museum/Cutting.h"
#include "museum/Inventory.h"

namespace ContentBuilder {

// Returns an id that depends only on the name, because players' saves contain it.
int IdOf(const std::string& name);
int PictureIdOf(const Look& look);
int MeshIdOf(const Look& look);

// Measurements from painting the looks, by the name of the look.
struct Findings {
  std::map<std::string, Extent> extents;        // bounding boxes of models
  std::map<std::string, vec2> footprintShares;  // see FootprintShare
  std::map<std::string, vec2> tiles;            // size of a drawing in floor tiles
  std::map<std::string, Json> reliefs;          // height maps of models
};

// Returns the records of all objects, looks and waypoints in the rooms. Throws an exception if two of them
// have the same id.
Json RecordsOf(const std::vector<Inventory>& rooms, const Findings& findings);

}  // namespace ContentBuilder
