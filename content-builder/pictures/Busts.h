#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "pictures/Picture.h"

namespace ContentBuilder {

// The drawings of the cast's portraits for dialogue, each under "<engine id>-<mood>", from the content's
// museum/art/portraits. There, <include href="parts/kit.svg"/> stands for what that file holds, and
// <include href="moods/people/*"/> makes one portrait for each file of that folder, and of the folder in
// "moods" that is called like the drawing.
std::map<std::string, std::string> DrawBusts(const std::filesystem::path& content, bool eyesAreShut = false);

// Whoever is drawn from the front is turned half to the right.
Picture PaintBust(const std::string& drawing);

// Only what is different in the second drawing, for the moment of a blink at a quarter of the size.
Picture PaintBlink(const std::string& open, const std::string& shut);

}  // namespace ContentBuilder
