#pragma once

#include <map>
#include <string>

namespace Zelbrook::Utils::inline Parsers {

// Texts by name, as they stand in an address after the "?".
using QueryArguments = std::map<std::string, std::string, std::less<>>;

class QueryString {
 public:
  // "door=3&open&name=Old+gate" with or without a leading "?". A key alone has the value "1"; the last of
  // equal keys counts.
  static QueryArguments Parse(std::string_view queryString);

  // Turns "+" into a blank and %21 or %u00E9 into the character; what is no such escape stays as written.
  static std::string UrlDecode(std::string_view text);
};

}  // namespace Zelbrook::Utils::inline Parsers
