#pragma once

#include "Json.h"
#include "scenes/Rules.h"

namespace ContentBuilder {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(LayerVisibility, length, pixels, seen, least, contrast)

// How visible the items to find are in each picture of a room, by the index of the picture.
using ItemVisibilityInRoom = std::vector<std::vector<LayerVisibility>>;

// Returns a table that shows how difficult the pictures are. Each line is for the pictures with the same
// index in all rooms.
std::string MakeDifficultyTable(const std::vector<ItemVisibilityInRoom>& visibilitiesOfRooms);

}  // namespace ContentBuilder
