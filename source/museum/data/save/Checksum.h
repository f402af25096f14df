#pragma once

#include <string>

// Detects damaged files by a checksum, which is the last member of the file's JSON object. Readers that don't
// know this member ignore it.
namespace Vantorel::Museum {

std::string AddChecksum(std::string jsonObject);
// Returns whether the text has a checksum that doesn't match. Files of older versions have none, and count as
// correct.
bool HasWrongChecksum(const std::string& json);

}  // namespace Vantorel::Museum
