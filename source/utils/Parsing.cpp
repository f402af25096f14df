/*
 * Trims text and recognizes bools in it; the template in the header converts numbers.
 */
#include "utils/Parsing.h"

namespace Zelbrook::Utils::inline Extensions {

// The result points into the caller's text and must not outlive it.
std::string_view Parsing::Trimmed(std::string_view text) {
  constexpr const char* blanks = " \t\r\n\f\v";
  const auto first = text.find_first_not_of(blanks);
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

bool Parsing::BoolParse(std::string_view text) {
  // The comparison with "1" comes before any trimming, so " 1" gives false.
  return text == "1" || TryParse<bool>(text).value_or(false);
}

template <>
std::optional<bool> Parsing::TryParse<bool>(std::string_view text) {
  const auto is = [word = Trimmed(text)](std::string_view wanted) {
    // Only the letters of `word` are converted, so `wanted` must be in lower case.
    return std::ranges::equal(word, wanted, {}, [](char c) { return c >= 'A' && c <= 'Z' ? c + 32 : c; });
  };
  if (is("true")) return true;
  if (is("false")) return false;
  return std::nullopt;
}

}  // namespace Zelbrook::Utils::inline Extensions
