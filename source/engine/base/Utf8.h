#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// All texts are UTF-8. To work with single letters, convert a text to code points and back. Invalid bytes
// become U+FFFD.
std::u32string CodePoints(std::string_view text);
std::string ToUtf8(std::u32string_view codePoints);

// Splits a text into the characters that a reader sees. One of them can consist of several code points, such
// as a letter with an accent or a combined emoji.
std::vector<std::string> Characters(std::string_view text);

char32_t ToUpper(char32_t codePoint);
char32_t ToLower(char32_t codePoint);
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

// Finds where the characters of a text begin. Call StartsNewCharacter for each code point of the text, from
// the first to the last.
class CharacterBreaks {
 public:
  bool StartsNewCharacter(char32_t nextCodePoint);

 private:
  char32_t last_ = 0;
  int state_ = 0;
};

}  // namespace Engine
