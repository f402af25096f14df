#pragma once

#include "scenes/LevelPicture.h"

namespace ContentBuilder {

// Returns the content of the ZIP file from which the game loads the picture of a level.
std::string MakeLevelZip(const LevelPicture& level, const std::string& previewJpeg);

// Returns a JPEG file of the picture with all its layers. Its width and height are divided by `shrinkFactor`.
std::string MakePreviewJpeg(const LevelPicture& level, int shrinkFactor = 3);

}  // namespace ContentBuilder
