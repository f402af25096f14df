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
std::map<std::string, std::string> DrawBusts(const std::filesystem::path& content);

// Whoever is drawn from the front is turned half to the right.
Picture PaintBust(const std::string& drawing);

// What changes in a portrait while it blinks: "open" goes, and "lids" come. This is laid over it at the place
// that museum/story/bust.json has for it too.
constexpr Point kEyesAt{172, 262};
constexpr Size kEyesSize{216, 96};
Picture PaintShutEyes(const std::string& drawing);

}  // namespace ContentBuilder
