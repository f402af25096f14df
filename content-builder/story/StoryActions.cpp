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

// Returns a line of an action's definition with the arguments in place of the parameters.
ScriptLine WithArguments(ScriptLine line, const Arguments& arguments, const std::string& newLocation) {
  line.location = newLocation;
  for (std::string& word : line.words) ReplaceParameters(word, arguments);
  for (auto& [name, value] : line.values) ReplaceParameters(value, arguments);
  return line;
}

// Maps the name of each parameter of an action to its argument, a word that follows the action's name in the
// script.
Arguments ArgumentsOfAction(const ScriptLine& actionCall, const std::vector<std::string>& parameters) {
  const size_t argumentCount = actionCall.words.size() - 1;
  if (argumentCount != parameters.size() || actionCall.text)
    throw Mistake("write this action as '{} {}'", actionCall.words[0], fmt::join(parameters, " "));
  Arguments arguments;
  for (size_t i = 0; i < parameters.size(); ++i) arguments[parameters[i]] = actionCall.words[i + 1];
  return arguments;
}

// An action is a command that stands for one or more lines of a script. If a script calls it with an option,
// such as "timeout=0", this function adds the option to the last of these lines. The timeout of the last line
// decides how long the script waits at the end of the action.
void AddOptionsToLastLine(const ScriptLine& actionCall, std::vector<ScriptLine>& linesOfAction) {
  for (const auto& [option, value] : actionCall.values) linesOfAction.back().values[option] = value;
}

}  // namespace

void StoryActions::AddAction(const StoryEntry& actionDefinition) {
  const std::string& name = actionDefinition.firstLine.Word(1);
  actionDefinition.firstLine.ThrowIfHasNamedValuesOrText();
  constexpr int kWordsBeforeParameters = 2;
  const std::vector<std::string>& words = actionDefinition.firstLine.words;
  Action action{.parameters = {words.begin() + kWordsBeforeParameters, words.end()}};
  for (const ScriptLine& line : actionDefinition.indentedLines)
    std::ranges::copy(ExpandIfAction(line), std::back_inserter(action.lines));
  if (action.lines.empty()) throw Mistake("the action '{}' does nothing", name);
  const bool isNew = actions_.emplace(name, action).second;
  if (!isNew) throw Mistake("the action '{}' is already defined", name);
}

std::vector<ScriptLine> StoryActions::ExpandIfAction(const ScriptLine& line) const {
  const auto action = actions_.find(line.words[0]);
  if (action == actions_.end()) return {line};
  const Arguments arguments = ArgumentsOfAction(line, action->second.parameters);
  std::vector<ScriptLine> newLines;
  for (const ScriptLine& lineOfAction : action->second.lines)
    newLines.push_back(WithArguments(lineOfAction, arguments, line.location));
  AddOptionsToLastLine(line, newLines);
  return newLines;
}

}  // namespace ContentBuilder::Story
