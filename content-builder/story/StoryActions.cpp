#include "story/StoryActions.h"

#include <fmt/ranges.h>

#include <regex>

namespace ContentBuilder::Story {
namespace {

using Arguments = std::map<std::string, std::string>;

void ReplaceParameters(std::string& text, const Arguments& arguments) {
  static const std::regex parameter(R"(\$([a-z]+))");
  std::string result;
  for (std::smatch found; std::regex_search(text, found, parameter); text = found.suffix()) {
    if (!arguments.contains(found[1])) throw Mistake("the action has no parameter '{}'", found.str());
    result += found.prefix().str() + arguments.at(found[1]);
  }
  text = result + text;
}

}  // namespace

void StoryActions::Define(const StoryEntry& definition) {
  const std::string& name = definition.firstLine.Word(1);
  definition.firstLine.ThrowIfHasValuesOrText();
  constexpr int kWordsBeforeParameters = 2;
  const std::vector<std::string>& words = definition.firstLine.words;
  Action action{.parameters = {words.begin() + kWordsBeforeParameters, words.end()}};
  for (const ScriptLine& line : definition.indentedLines)
    std::ranges::copy(ExpandAction(line), std::back_inserter(action.lines));
  if (action.lines.empty()) throw Mistake("the action '{}' does nothing", name);
  const bool isNew = actions_.emplace(name, action).second;
  if (!isNew) throw Mistake("the action '{}' is already defined", name);
}

std::vector<ScriptLine> StoryActions::ExpandAction(const ScriptLine& line) const {
  const auto action = actions_.find(line.words[0]);
  if (action == actions_.end()) return {line};
  auto [parameters, lines] = action->second;
  const size_t argumentCount = line.words.size() - 1;
  if (argumentCount != parameters.size() || line.text)
    throw Mistake("write this action as '{} {}'", line.words[0], fmt::join(parameters, " "));

  Arguments arguments;
  for (size_t i = 0; i < parameters.size(); ++i) arguments[parameters[i]] = line.words[i + 1];
  for (ScriptLine& newLine : lines) {
    newLine.location = line.location;
    for (std::string& word : newLine.words) ReplaceParameters(word, arguments);
    for (auto& [name, value] : newLine.values) ReplaceParameters(value, arguments);
  }
  // Values such as "timeout=0" are for the last line, because the action ends with it.
  ScriptLine& lineThatEndsAction = lines.back();
  for (const auto& [name, value] : line.values) lineThatEndsAction.values[name] = value;
  return lines;
}

}  // namespace ContentBuilder::Story
