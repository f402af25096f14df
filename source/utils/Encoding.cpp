/*
 * Escapes text for scripts and for CSV fields, building each result character by character.
 */
#include "utils/Encoding.h"

namespace Zelbrook::Utils::inline Extensions {
namespace {

void AppendEscaped(std::string& text, char c) {
  // Both strings run in parallel: a line feed is at index 2 of `plain`, so it becomes a backslash
  // and `letters[2]`, an "n".
  static constexpr std::string_view plain = "\b\t\n\f\r\"\\", letters = "btnfr\"\\";
  if (const auto at = plain.find(c); at != std::string_view::npos) {
    text += {'\\', letters[at]};
  } else if ((c >= 0 && c < ' ') || c == '\'' || c == '<' || c == '>') {
    text += fmt::format("\\u{:04x}", static_cast<int>(c));
  } else {
    text += c;
  }
}

}  // namespace

std::string Encoding::JavascriptEncode(std::string_view value, bool addDoubleQuotes) {
  const char* quote = addDoubleQuotes ? "\"" : "";
  std::string text = quote;
  for (const char c : value) AppendEscaped(text, c);
  return text + quote;
}

std::string Encoding::CsvEncode(std::string_view value) {
  if (value.find_first_of(",\"\r\n") == std::string_view::npos) return std::string(value);
  std::string text = "\"";
  // Doubling marks a quote as part of the field: a"b becomes "a""b".
  for (const char c : value) text += c == '"' ? "\"\"" : std::string(1, c);
  return text + "\"";
}

}  // namespace Zelbrook::Utils::inline Extensions
