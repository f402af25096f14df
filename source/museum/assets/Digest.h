#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string_view>

namespace Vantorel::Museum {

// A checksum that shows whether a file was downloaded completely. It doesn't protect against manipulated
// files.
using Md5 = std::array<uint8_t, 16>;

Md5 Md5Of(std::string_view bytes);
// Returns nullopt if the file is missing or can't be read. The file is read in blocks, so it may be large.
std::optional<Md5> CalculateFileMD5(const std::filesystem::path& filename);
// Returns nullopt if the text isn't the base64 form of 16 bytes.
std::optional<Md5> Md5FromBase64(std::string_view text);

}  // namespace Vantorel::Museum
