#pragma once

#include <charconv>
#include <optional>
#include <string_view>

namespace Zelbrook::Utils::inline Extensions {

class Parsing {
 public:
  // Returns true for "1" and for texts that TryParse<bool> converts to true, and false for any other text.
  static bool BoolParse(std::string_view text);

  // Converts the text to a number or a bool, or returns nullopt if the text contains anything else. Spaces at
  // the beginning and the end are ignored, and "true" and "false" can be written in upper or lower case.
  template <class T>
  static std::optional<T> TryParse(std::string_view text);

  // Returns the text without spaces at the beginning and the end.
  static std::string_view Trimmed(std::string_view text);
  static bool IsBlank(std::string_view text) { return Trimmed(text).empty(); }
};

// Implementation

template <class T>
std::optional<T> Parsing::TryParse(std::string_view text) {
  text = Trimmed(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  T value{};
  const char* end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, value);
  return error == std::errc() && stop == end ? std::optional(value) : std::nullopt;
}
template <>
std::optional<bool> Parsing::TryParse<bool>(std::string_view text);

}  // namespace Zelbrook::Utils::inline Extensions
