#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// Saves and loads lists of texts in the binary format MS-NRBF. Players' devices already contain a playlist in
// this format.
namespace HiddenObject::Disk {

bool SaveStringList(const std::filesystem::path& file, const std::vector<std::string>& list);
// Returns nullopt if the file is missing or damaged, or if it doesn't contain a list of texts.
std::optional<std::vector<std::string>> ReadStringList(const std::filesystem::path& file);

}  // namespace HiddenObject::Disk
