#pragma once

#include "Json.h"
#include "scenes/Rules.h"

namespace ContentBuilder {

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(LayerVisibility, length, pixels, seen, least, contrast)

// The visibility of the items that the player may have to find in a room. The outer vector has an element for
// each picture of the room, and the inner one has an element for each item.
using ItemVisibilityInRoom = std::vector<std::vector<LayerVisibility>>;

// Returns a table that shows how difficult the pictures are. Each line is for the pictures with the same
// index in all rooms.
std::string MakeDifficultyTable(const std::vector<ItemVisibilityInRoom>& visibilitiesOfRooms);

}  // namespace ContentBuilder
