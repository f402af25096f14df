#pragma once

#include <map>

#include "Json.h"
#include "museum/Cutting.h"
#include "museum/Inventory.h"

namespace ContentBuilder {

// The same for a name in every build, so that saves keep their meaning.
int IdOf(const std::string& name);
int PictureIdOf(const Look& look);
int MeshIdOf(const Look& look);

// What painting has found out, by the name of the look.
struct Findings {
  std::map<std::string, Extent> extents;        // of models
  std::map<std::string, vec2> footprintShares;  // of their underpaints
  std::map<std::string, vec2> tiles;            // that drawings cover
  std::map<std::string, Json> reliefs;          // of models
};

// The lists of the content container that tell what stands in the rooms. Two names with one id are refused.
Json RecordsOf(const std::vector<Inventory>& rooms, const Findings& findings);

}  // namespace ContentBuilder
