#include "utils/QueryString.h"

#include <charconv>

#include "engine/base/Utf8.h"

namespace Zelbrook::Utils::inline Parsers {
namespace {

std::optional<char32_t> HexNumber(std::string_view text, size_t digits) {
  if (text.size() < digits) return std::nullopt;
  uint32_t number = 0;
  const char* end = text.data() + digits;
  return std::from_chars(text.data(), end, number, 16).ptr == end ? std::optional<char32_t>(number)
                                                                  : std::nullopt;
}

}  // namespace

QueryArguments QueryString::Parse(std::string_view queryString) {
  if (queryString.starts_with('?')) queryString.remove_prefix(1);
  QueryArguments arguments;
  while (true) {
    const auto end = queryString.find('&');
    const auto piece = queryString.substr(0, end);
    const auto equals = piece.find('=');
    arguments[UrlDecode(piece.substr(0, equals))] =
        equals == std::string_view::npos ? "1" : UrlDecode(piece.substr(equals + 1));
    if (end == std::string_view::npos) return arguments;
    queryString.remove_prefix(end + 1);
  }
}

std::string QueryString::UrlDecode(std::string_view text) {
  if (text.find_first_of("%+") == std::string_view::npos) return std::string(text);
  std::string bytes;
  while (!text.empty()) {
    const auto rest = text.substr(1);
    size_t length = 1;
    if (text[0] == '+') {
      bytes += ' ';
    } else if (const auto code = text.starts_with("%u") ? HexNumber(rest.substr(1), 4) : std::nullopt) {
      bytes += Engine::ToUtf8({&*code, 1});
      length = 6;
    } else if (const auto byte = text[0] == '%' ? HexNumber(rest, 2) : std::nullopt) {
      bytes += static_cast<char>(*byte);
      length = 3;
    } else {
      bytes += text[0];
    }
    text.remove_prefix(length);
  }
  return Engine::ToUtf8(Engine::CodePoints(bytes));  // replaces bytes that are not valid UTF-8
}

}  // namespace Zelbrook::Utils::inline Parsers
