/*
 * Splits a query string into names and values and decodes their escapes. Parse cuts the text at
 * "&" and "=" first and passes the pieces to UrlDecode, so an escaped separator such as %26 stays
 * part of its name or value. UrlDecode collects bytes and turns them into valid UTF-8 at the end.
 */
#include "utils/QueryString.h"

#include <charconv>

#include "engine/base/Utf8.h"

namespace Zelbrook::Utils::inline Parsers {
namespace {

// Returns the number at the start of the text if the text starts with an escape of this form, such as "%XX".
// Each X stands for a hexadecimal digit.
std::optional<char32_t> DecodeEscape(std::string_view text, std::string_view form) {
  // The form "%uXXXX" gives the prefix "%u" and four digits, and "%XX" gives "%" and two.
  const std::string_view prefix = form.substr(0, form.find('X'));
  if (text.size() < form.size() || !text.starts_with(prefix)) return std::nullopt;
  uint32_t number = 0;
  const char *firstDigit = text.data() + prefix.size(), *end = text.data() + form.size();
  // Parsing must reach the end of the form: "%4G" stops at the G and is no escape.
  const bool hasOnlyDigits = std::from_chars(firstDigit, end, number, 16).ptr == end;
  return hasOnlyDigits ? std::optional<char32_t>(number) : std::nullopt;
}

std::string ReplaceInvalidUtf8(std::string_view bytes) {
  return Engine::ToUtf8(Engine::CodePoints(bytes));
}

}  // namespace

QueryArguments QueryString::Parse(std::string_view queryString) {
  if (queryString.starts_with('?')) queryString.remove_prefix(1);
  QueryArguments arguments;
  while (true) {
    const auto end = queryString.find('&');
    const auto argument = queryString.substr(0, end);
    const auto equalsSign = argument.find('=');
    const bool hasValue = equalsSign != std::string_view::npos;
    const std::string name = UrlDecode(argument.substr(0, equalsSign));
    // Only the first "=" separates, so "a=b=c" gives "a" the value "b=c".
    arguments[name] = hasValue ? UrlDecode(argument.substr(equalsSign + 1)) : "1";
    if (end == std::string_view::npos) return arguments;
    queryString.remove_prefix(end + 1);
  }
}

std::string QueryString::UrlDecode(std::string_view text) {
  constexpr std::string_view kUnicodeEscape = "%uXXXX", kByteEscape = "%XX";
  const bool hasEscapes = text.find_first_of("%+") != std::string_view::npos;
  if (!hasEscapes) return std::string(text);
  std::string bytes;
  while (!text.empty()) {
    size_t decodedLength = 1;
    if (text[0] == '+') {
      bytes += ' ';
    } else if (const auto codePoint = DecodeEscape(text, kUnicodeEscape)) {
      bytes += Engine::ToUtf8({&*codePoint, 1});
      decodedLength = kUnicodeEscape.size();
    } else if (const auto byte = DecodeEscape(text, kByteEscape)) {
      bytes += static_cast<char>(*byte);
      decodedLength = kByteEscape.size();
    } else {
      bytes += text[0];
    }
    // Decoded characters are not read again, so "%2541" becomes "%41" and not "A".
    text.remove_prefix(decodedLength);
  }
  // This has to wait until all bytes are collected, because one character can span several
  // escapes: %C3 and %A9 are only valid together, as "é".
  return ReplaceInvalidUtf8(bytes);
}

}  // namespace Zelbrook::Utils::inline Parsers
