#pragma once

#include <charconv>
#include <optional>
#include <string_view>

namespace Zelbrook::Utils::inline Extensions {

class Parsing {
 public:
  // "1" and the word "true" are true, all else is false.
  static bool BoolParse(std::string_view text);

  // A whole text as a value, or none: numbers with a decimal point, "true" or "false" in any letter case,
  // blanks around them allowed.
  template <class T>
  static std::optional<T> TryParse(std::string_view text);

  // Without the white space at its ends.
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
