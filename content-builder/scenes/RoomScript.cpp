/*
 * Parses indented text into a tree of lines, in which each line holds the deeper lines that follow
 * it.
 */
#include "scenes/RoomScript.h"

#include <fmt/format.h>

#include <sstream>
#include <stdexcept>
#include <string_view>

namespace ContentBuilder {

namespace {

constexpr std::string_view commentMark = "//";

// Adds a line to the script. An indented line becomes a part of the last line that is indented less.
void AddIndentedLine(RoomScriptLine newLine, size_t indentation, RoomScript& script) {
  RoomScript* linesOfSameParent = &script;
  for (size_t depth = 0; depth < indentation; ++depth) {
    if (linesOfSameParent->empty())
      throw std::runtime_error(newLine.where + ": this line is indented too far");
    // The last line on each level is the parent, so two levels of indentation lead to the last
    // child of the last top-level line.
    linesOfSameParent = &linesOfSameParent->back().body;
  }
  linesOfSameParent->push_back(std::move(newLine));
}

}  // namespace

RoomScript ParseRoomScript(const std::string& text, const std::string& fileName) {
  RoomScript script;
  std::istringstream lines(text);
  int lineNumber = 0;
  for (std::string line; std::getline(lines, line);) {
    RoomScriptLine scriptLine;
    scriptLine.where = fmt::format("{}:{}", fileName, ++lineNumber);
    std::istringstream words(line.substr(0, line.find(commentMark)));
    // Empty lines and lines with only a comment are skipped, but they have already been counted,
    // so `where` stays correct.
    if (!(words >> scriptLine.keyword)) continue;
    for (std::string word; words >> word;) {
      const size_t equalsSign = word.find('=');
      const bool isOption = equalsSign != word.npos;
      if (isOption) {
        // Only the first equals sign separates: a=b=c gives a the value b=c. A repeated option
        // replaces the earlier value.
        scriptLine.options[word.substr(0, equalsSign)] = word.substr(equalsSign + 1);
      } else {
        scriptLine.words.push_back(word);
      }
    }
    constexpr size_t spacesPerLevel = 2;
    // Four spaces give level 2, and an odd space is ignored. The line contains a word here, so the
    // search succeeds.
    const size_t indentation = line.find_first_not_of(' ') / spacesPerLevel;
    AddIndentedLine(std::move(scriptLine), indentation, script);
  }
  return script;
}

}  // namespace ContentBuilder
