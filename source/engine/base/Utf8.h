#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// Texts are kept as UTF-8. To work on their letters, turn them into code points and back; damaged bytes read
// as U+FFFD.
std::u32string CodePoints(std::string_view text);
std::string ToUtf8(std::u32string_view codePoints);

// What a reader takes for one character, accents and joined emoji included, each as a text of its own.
std::vector<std::string> Characters(std::string_view text);

char32_t ToUpper(char32_t codePoint);
char32_t ToLower(char32_t codePoint);
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

// Finds where characters begin in a run of code points, given one after another.
class CharacterBreaks {
 public:
  bool IsStart(char32_t codePoint);

 private:
  char32_t last_ = 0;
  int state_ = 0;
};

}  // namespace Engine
