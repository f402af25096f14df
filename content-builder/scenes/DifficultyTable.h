#pragma once

#include "Json.h"
#include "scenes/Rules.h"

namespace ContentBuilder {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Visibility, length, pixels, seen, least, contrast)

// Measurements of the items to find in each picture of a room, by the index of the picture.
using Measurements = std::vector<std::vector<Visibility>>;

// Returns a table that shows how difficult the pictures are. Each line is for the pictures with the same
// index in all rooms.
std::string DescribeDifficulty(const std::vector<Measurements>& rooms);

}  // namespace ContentBuilder
