#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "pictures/Picture.h"

namespace ContentBuilder {

// Names and bytes.
using Files = std::vector<std::pair<std::string, std::string>>;

// A sprite sheet of the museum: "<name>.ss-json" and "<name>.png", cut to what the pictures take up, each
// under its asset id. A sheet belongs to the room whose id is a part of its name.
Files MakeSheet(const std::string& name, const std::map<int, Picture>& pictures);

}  // namespace ContentBuilder
