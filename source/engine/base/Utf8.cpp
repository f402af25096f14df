/*
 * Converts between UTF-8 and code points by means of utf8proc, and builds changes of case and the
 * splitting into visible characters on top of that. The functions that take a whole text decode it
 * with CodePoints first, and Append encodes the results one by one. Characters feeds the decoded
 * code points to a CharacterBreaks, which remembers the previous one and therefore needs them in
 * order.
 */
#include "engine/base/Utf8.h"

#include <utf8proc.h>

namespace Engine {
namespace {

constexpr char32_t kReplacementCharacter = 0xfffd, kSharpS = 0xdf;

// Encodes one code point as one to four bytes; U+00E9, for example, appends 0xC3 0xA9.
void Append(std::string& text, char32_t codePoint) {
  std::array<utf8proc_uint8_t, 4> bytes;
  const auto count = utf8proc_encode_char(static_cast<utf8proc_int32_t>(codePoint), bytes.data());
  text.append(reinterpret_cast<const char*>(bytes.data()), static_cast<size_t>(count));
}

}  // namespace

std::u32string CodePoints(std::string_view text) {
  std::u32string codePoints;
  // A code point takes at least one byte, so the number of bytes is an upper bound.
  codePoints.reserve(text.size());
  const auto* bytes = reinterpret_cast<const utf8proc_uint8_t*>(text.data());
  for (size_t position = 0; position < text.size();) {
    const bool isAscii = bytes[position] < 0x80;
    if (isAscii) {
      codePoints += bytes[position++];
      continue;
    }
    utf8proc_int32_t codePoint = 0;
    const auto length =
        utf8proc_iterate(bytes + position, static_cast<utf8proc_ssize_t>(text.size() - position), &codePoint);
    // A negative length reports an invalid sequence. Skipping just one byte then keeps the loop
    // moving and lets the next valid character be found: the bytes 41 FF 42 give U+0041, U+FFFD,
    // U+0042.
    codePoints += length > 0 ? static_cast<char32_t>(codePoint) : kReplacementCharacter;
    position += length > 0 ? static_cast<size_t>(length) : 1;
  }
  return codePoints;
}

std::string ToUtf8(std::u32string_view codePoints) {
  std::string text;
  text.reserve(codePoints.size());
  for (const char32_t codePoint : codePoints) {
    // Surrogates and values above 0x10FFFF have no valid encoding.
    Append(text, utf8proc_codepoint_valid(static_cast<utf8proc_int32_t>(codePoint)) ? codePoint
                                                                                    : kReplacementCharacter);
  }
  return text;
}

std::vector<std::string> Characters(std::string_view text) {
  std::vector<std::string> characters;
  CharacterBreaks breaks;
  for (const char32_t codePoint : CodePoints(text)) {
    // The first code point begins a character, because last_ is still 0. So characters isn't empty
    // when back() is called.
    if (breaks.StartsNewCharacter(codePoint)) characters.emplace_back();
    Append(characters.back(), codePoint);
  }
  return characters;
}

char32_t ToUpper(char32_t codePoint) {
  return static_cast<char32_t>(utf8proc_toupper(static_cast<utf8proc_int32_t>(codePoint)));
}
char32_t ToLower(char32_t codePoint) {
  return static_cast<char32_t>(utf8proc_tolower(static_cast<utf8proc_int32_t>(codePoint)));
}

std::string ToUpper(std::string_view text) {
  std::string upper;
  for (const char32_t codePoint : CodePoints(text)) {
    // The mapping below yields one code point for one, but this letter needs two: "straße" becomes
    // "STRASSE".
    if (codePoint == kSharpS) {
      upper += "SS";
    } else {
      Append(upper, ToUpper(codePoint));
    }
  }
  return upper;
}

std::string ToLower(std::string_view text) {
  std::string lower;
  for (const char32_t codePoint : CodePoints(text)) Append(lower, ToLower(codePoint));
  return lower;
}

bool CharacterBreaks::StartsNewCharacter(char32_t codePoint) {
  const auto last = static_cast<utf8proc_int32_t>(std::exchange(last_, codePoint));
  // A fast path for simple letters: code points below the combining accents (0x300) begin a new character,
  // except for the second part of the line end "\r\n".
  if (last < 0x300 && codePoint < 0x300 && codePoint != '\n') {
    // The state describes a sequence that ends here, so the next slow comparison must start
    // afresh.
    state_ = 0;
    return true;
  }
  // For "e" followed by U+0301, utf8proc finds no break, and the accent stays with its letter.
  return last == 0 ||
         utf8proc_grapheme_break_stateful(last, static_cast<utf8proc_int32_t>(codePoint), &state_);
}

}  // namespace Engine
