#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

namespace Vantorel::Museum::Base64 {

std::string Encode(std::span<const uint8_t> bytes);
// Ignores white space. Returns nullopt if the text is not valid Base64.
std::optional<std::vector<uint8_t>> Decode(std::string_view text);

}  // namespace Vantorel::Museum::Base64
