/*
 * Turns indented text into a tree of steps, throwing if a line skips a level.
 */
#include "scenes/Plan.h"

#include <fmt/format.h>

#include <sstream>
#include <stdexcept>

namespace ContentBuilder {

Plan ReadPlan(const std::string& text, const std::string& fileName) {
  Plan plan;
  std::istringstream lines(text);
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    PlanLine step;
    step.where = fmt::format("{}:{}", fileName, ++number);
    std::istringstream words(line.substr(0, line.find("//")));
    // Blank and comment-only lines end here, so the indentation search below always finds a
    // character.
    if (!(words >> step.keyword)) continue;
    for (std::string word; words >> word;) {
      // Only the first '=' splits: a=b=c gives a the value b=c.
      if (const size_t equals = word.find('='); equals != word.npos) {
        step.options[word.substr(0, equals)] = word.substr(equals + 1);
      } else {
        step.words.push_back(word);
      }
    }
    Plan* parent = &plan;
    // Two spaces make one level: 4 or 5 spaces put the step under the last step's last child.
    for (size_t depth = line.find_first_not_of(' ') / 2; depth > 0; --depth) {
      if (parent->empty()) throw std::runtime_error(step.where + ": this line is indented too far");
      parent = &parent->back().body;
    }
    parent->push_back(std::move(step));
  }
  return plan;
}

}  // namespace ContentBuilder
