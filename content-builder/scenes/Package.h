#pragma once

#include "scenes/LevelPicture.h"

namespace ContentBuilder {

// Returns the content of the ZIP file from which the game loads the picture of a level.
std::string ToPackage(const LevelPicture& level, const std::string& preview);

// Returns a JPEG file of the picture with all its layers. Its width and height are divided by `factor`.
std::string ToPreview(const LevelPicture& level, int factor = 3);

}  // namespace ContentBuilder
