#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "pictures/Picture.h"

namespace ContentBuilder {

// The cast's portraits for dialogue, each under "<engine id>-<mood>", from the drawings in the content's
// museum/art/portraits. There, <include href="parts/kit.svg"/> stands for what that file holds, and
// <include href="moods/people/*"/> makes one portrait for each file of that folder. What is drawn from the
// front is turned half to the right.
std::map<std::string, Picture> PaintBusts(const std::filesystem::path& content);

// The complete drawing of one of them.
std::string DrawBust(const std::filesystem::path& content, const std::string& name);

}  // namespace ContentBuilder
