#pragma once

#include <array>
#include <map>
#include <optional>

#include "story/Mistake.h"

// Splits the story's files into entries, lines, words and texts. What the words mean is checked later.
namespace ContentBuilder::Story {

inline constexpr std::array<std::string_view, 3> kLanguages{"de", "es", "fr"};

// A text that players read, with its translations in the order of kLanguages.
struct Text {
  std::string english;
  std::array<std::string, kLanguages.size()> translations;
};

// A line of a story file. For example, `voru happy gesture=Clap: Hello!` has two words, one value and a text.
struct ScriptLine {
  std::string location;
  std::vector<std::string> words;  // at least one
  std::map<std::string, std::string> values;
  std::optional<Text> text;

  // Word, Value, PopValue and PopText throw a Mistake if the line lacks the part that they look for.
  // Functions whose names begin with "Pop" also remove this part from the line, so that
  // ThrowIfHasUnreadParts can report the parts that were not read.
  const std::string& Word(size_t index) const;
  const std::string& Value(const std::string& valueName) const;
  std::string PopValue(const std::string& valueName);
  Text PopText();
  std::optional<std::string> PopOptionalValue(const std::string& valueName);
  std::map<std::string, std::string> PopAllValues() { return std::exchange(values, {}); }
  std::string ValueOr(const std::string& valueName, const std::string& fallback = "") const;
  // Throws a Mistake if the line has more than `readWordCount` words, or if it has a value or a text that
  // wasn't removed with a "Pop" function.
  void ThrowIfHasUnreadParts(size_t readWordCount) const;
  // Does the same for a line that may have only two words: a keyword and a name, as in "task other-desk" or
  // "day 5".
  void ThrowIfHasUnreadPartsAfterName() const {
    constexpr size_t kWordCountOfKeywordAndName = 2;
    ThrowIfHasUnreadParts(kWordCountOfKeywordAndName);
  }
  // Throws a Mistake if the line contains a named value, such as "gesture=Clap", or a text after a colon.
  void ThrowIfHasNamedValuesOrText() const { ThrowIfHasUnreadParts(words.size()); }
};

// An entry of a story file: a line without indentation, and the indented lines below it.
struct StoryEntry {
  ScriptLine firstLine;
  std::vector<ScriptLine> indentedLines;
};

std::vector<StoryEntry> ParseEntries(const std::string& fileName, std::string_view source,
                                     MistakeList& mistakes);

// ParseInt throws a Mistake if the text isn't a whole number, and ParseFloat if it isn't a number.
int ParseInt(std::string_view text);
float ParseFloat(std::string_view text);

// Splits the text at each separator: "a,b" becomes "a" and "b".
std::vector<std::string> Split(std::string_view text, char separator);

}  // namespace ContentBuilder::Story
