#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

namespace Vantorel::Museum::Base64 {

std::string Encode(std::span<const uint8_t> bytes);
// White space is passed over; none when the rest is not Base64.
std::optional<std::vector<uint8_t>> Decode(std::string_view text);

}  // namespace Vantorel::Museum::Base64
