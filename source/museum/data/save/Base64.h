#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

namespace Vantorel::Museum {

std::string EncodeBase64(std::span<const uint8_t> bytes);
// Ignores white space. Returns nullopt if the text is not valid Base64.
std::optional<std::vector<uint8_t>> DecodeBase64(std::string_view text);

}  // namespace Vantorel::Museum
