/*
 * Keeps each action as a list of lines with $parameters, and replaces a line that uses one with
 * filled copies. Define expands the body before storing it, so Expand needs only one pass and an
 * action must be defined before its use.
 */
#include "story/Shorthand.h"

#include <fmt/ranges.h>

#include <regex>

namespace ContentBuilder::Story {
namespace {

using Arguments = std::map<std::string, std::string>;

void Fill(std::string& text, const Arguments& arguments) {
  static const std::regex parameter(R"(\$([a-z]+))");
  std::string filled;
  // Inserted values go to `filled` and aren't searched again, so an argument like $who, passed on
  // inside another action's body, stays until that action is expanded.
  for (std::smatch found; std::regex_search(text, found, parameter); text = found.suffix()) {
    if (!arguments.contains(found[1])) throw Mistake("the action has no word '{}'", found.str());
    filled += found.prefix().str() + arguments.at(found[1]);
  }
  text = filled + text;
}

}  // namespace

void Shorthand::Define(const Passage& definition) {
  const std::string& name = definition.head.Word(1);
  definition.head.ExpectNoMore(definition.head.words.size());
  Action action{{definition.head.words.begin() + 2, definition.head.words.end()}};
  for (const Line& line : definition.body) std::ranges::copy(Expand(line), std::back_inserter(action.lines));
  if (action.lines.empty()) throw Mistake("the action '{}' does nothing", name);
  if (!actions_.emplace(name, action).second) throw Mistake("the action '{}' is there already", name);
}

std::vector<Line> Shorthand::Expand(const Line& line) const {
  const auto action = actions_.find(line.words[0]);
  if (action == actions_.end()) return {line};
  // This is a copy, so the stored lines keep their parameters for the next use.
  auto [parameters, lines] = action->second;
  if (line.words.size() != parameters.size() + 1 || line.text)
    throw Mistake("this is written '{} {}'", line.words[0], fmt::join(parameters, " "));

  Arguments arguments;
  for (size_t i = 0; i < parameters.size(); ++i) arguments[parameters[i]] = line.words[i + 1];
  for (Line& made : lines) {
    made.place = line.place;
    for (std::string& word : made.words) Fill(word, arguments);
    for (auto& [name, value] : made.values) Fill(value, arguments);
  }
  // Named values replace existing ones. A last line exists because Define rejects empty actions.
  for (const auto& [name, value] : line.values) lines.back().values[name] = value;
  return lines;
}

}  // namespace ContentBuilder::Story
