#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

// The game's content consists of read-only files. They are found by their paths in the content folders, and
// the folder that was added last is searched first. Absolute paths work, too, so that downloaded files can be
// loaded like those of the game.
void AddContentFolder(std::filesystem::path folder);
// Adds the folder "content", which contains the built files, and its subfolder "authored", which contains the
// files that need no build. "content" is searched for beside the program and then in the folders above.
// Throws an exception if it is missing.
void AddGameContentFoldersToSearchPath();

std::optional<std::filesystem::path> FindContent(const std::string& path);
std::optional<std::vector<uint8_t>> ReadContent(const std::string& path);
std::optional<std::string> ReadContentText(const std::string& path);

// Returns the paths of the files in a folder, without its subfolders, in alphabetical order.
std::vector<std::string> ListContent(const std::string& folder);

}  // namespace Engine
