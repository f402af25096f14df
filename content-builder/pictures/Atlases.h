#pragma once

#include <filesystem>

namespace ContentBuilder {

class Workshop;

// Orders the atlases that hold all pictures of a folder, and the index that says where each picture is.
void AddAtlases(const std::filesystem::path& pictures, Workshop& workshop);

}  // namespace ContentBuilder
