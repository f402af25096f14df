#include "scenes/RoomScript.h"

#include <fmt/format.h>

#include <sstream>
#include <stdexcept>
#include <string_view>

namespace ContentBuilder {

namespace {

constexpr std::string_view commentMark = "//";

}  // namespace

RoomScript ParseRoomScript(const std::string& text, const std::string& fileName) {
  RoomScript script;
  std::istringstream lines(text);
  int lineNumber = 0;
  for (std::string line; std::getline(lines, line);) {
    RoomScriptLine scriptLine;
    scriptLine.where = fmt::format("{}:{}", fileName, ++lineNumber);
    std::istringstream words(line.substr(0, line.find(commentMark)));
    if (!(words >> scriptLine.keyword)) continue;
    for (std::string word; words >> word;) {
      const size_t equalsSign = word.find('=');
      const bool isOption = equalsSign != word.npos;
      if (isOption) {
        scriptLine.options[word.substr(0, equalsSign)] = word.substr(equalsSign + 1);
      } else {
        scriptLine.words.push_back(word);
      }
    }
    const size_t indentation = line.find_first_not_of(' ') / 2;
    RoomScript* linesOfSameParent = &script;
    for (size_t depth = 0; depth < indentation; ++depth) {
      if (linesOfSameParent->empty())
        throw std::runtime_error(scriptLine.where + ": this line is indented too far");
      linesOfSameParent = &linesOfSameParent->back().body;
    }
    linesOfSameParent->push_back(std::move(scriptLine));
  }
  return script;
}

}  // namespace ContentBuilder
