#pragma once

#include <map>
#include <string>

namespace Zelbrook::Utils::inline Parsers {

// The parameters of a URL: the names and values after the "?".
using QueryArguments = std::map<std::string, std::string, std::less<>>;

class QueryString {
 public:
  // Reads parameters such as "door=3&open&name=Old+gate". A "?" at the beginning is ignored. A name without a
  // value gets the value "1". If a name occurs several times, the last value counts.
  static QueryArguments Parse(std::string_view queryString);

  // Replaces "+" with a space, and codes such as %21 or %u00E9 with their characters. Invalid codes stay
  // unchanged.
  static std::string UrlDecode(std::string_view text);
};

}  // namespace Zelbrook::Utils::inline Parsers
