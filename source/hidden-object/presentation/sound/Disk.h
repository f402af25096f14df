#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// Lists of texts in files, as a stream of MS-NRBF records: the format that installed games have their
// playlist in.
namespace HiddenObject::Disk {

bool SaveStringList(const std::filesystem::path& file, const std::vector<std::string>& list);
// None when the file is missing, damaged or holds something else.
std::optional<std::vector<std::string>> ReadStringList(const std::filesystem::path& file);

}  // namespace HiddenObject::Disk
