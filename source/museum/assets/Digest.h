#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string_view>

namespace Vantorel::Museum {

// Tells whether a file has arrived whole; it is no defence against anybody.
using Md5 = std::array<uint8_t, 16>;

Md5 Md5Of(std::string_view bytes);
// Reads the file piece by piece; none when it is missing or can't be read.
std::optional<Md5> CalculateFileMD5(const std::filesystem::path& filename);
// None when the text is not sixteen bytes in base64.
std::optional<Md5> Md5FromBase64(std::string_view text);

}  // namespace Vantorel::Museum
