#include "utils/QueryString.h"

#include <utf8proc.h>

#include <charconv>

namespace Zelbrook::Utils::inline Parsers {
namespace {

constexpr int32_t kReplacement = 0xFFFD;

void AppendUtf8(std::string& text, int32_t code) {
  std::array<utf8proc_uint8_t, 4> bytes;
  const auto length =
      utf8proc_encode_char(utf8proc_codepoint_valid(code) ? code : kReplacement, bytes.data());
  text.append(reinterpret_cast<const char*>(bytes.data()), static_cast<size_t>(length));
}

std::optional<int32_t> HexNumber(std::string_view text, size_t digits) {
  if (text.size() < digits) return std::nullopt;
  int32_t number = 0;
  const char* end = text.data() + digits;
  return text[0] != '-' && std::from_chars(text.data(), end, number, 16).ptr == end ? std::optional(number)
                                                                                    : std::nullopt;
}

// An escape may have spelled bytes that are no text.
std::string Repaired(const std::string& bytes) {
  std::string text;
  for (size_t at = 0; at < bytes.size();) {
    int32_t code = 0;
    const auto* rest = reinterpret_cast<const utf8proc_uint8_t*>(bytes.data()) + at;
    const auto length = utf8proc_iterate(rest, static_cast<utf8proc_ssize_t>(bytes.size() - at), &code);
    AppendUtf8(text, length > 0 ? code : kReplacement);
    at += length > 0 ? static_cast<size_t>(length) : 1;
  }
  return text;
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
      AppendUtf8(bytes, *code);
      length = 6;
    } else if (const auto byte = text[0] == '%' ? HexNumber(rest, 2) : std::nullopt) {
      bytes += static_cast<char>(*byte);
      length = 3;
    } else {
      bytes += text[0];
    }
    text.remove_prefix(length);
  }
  return Repaired(bytes);
}

}  // namespace Zelbrook::Utils::inline Parsers
