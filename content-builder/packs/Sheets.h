#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "pictures/Picture.h"

namespace ContentBuilder {

// The name and the content of each file.
using Files = std::vector<std::pair<std::string, std::string>>;

// Combines pictures into a sprite sheet in the format that the game uses for the museum. Returns the picture
// "<name>.png" and the list of its frames, "<name>.ss-json". If `name` contains the id of a room, the sheet
// belongs to this room.
Files MakeSpriteSheet(const std::string& name, const std::map<int, Picture>& picturesByAssetId);

}  // namespace ContentBuilder
