#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

// The game's own read-only files, found by path below one of its content folders; later folders come first.
// A full path is taken as it is, so that the player's pictures and sounds load like the game's own.
void AddContentFolder(std::filesystem::path folder);
// Adds the folder "content" beside the program, or the nearest above it as in a build: what has been made
// lies in there, and below it in "authored" what is read as it was written. Throws when there is none.
void AddOwnContent();

std::optional<std::filesystem::path> FindContent(const std::string& path);
std::optional<std::vector<uint8_t>> ReadContent(const std::string& path);
std::optional<std::string> ReadContentText(const std::string& path);

// The paths of all files directly in a folder, in order of name.
std::vector<std::string> ListContent(const std::string& folder);

}  // namespace Engine
