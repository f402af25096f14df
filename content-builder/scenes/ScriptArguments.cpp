/*
 * Turns the words and options of one script line into numbers, vectors, colours and
 * transformations. Positional values go through ReadWord, which moves nextValue_ on, so calls must
 * follow the order of the values in the line. Options are found by name in any order. CheckAllRead
 * belongs after the last read, because it compares the line with what was asked for until then.
 */
#include "scenes/ScriptArguments.h"

#include <fmt/format.h>

#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

#include "scenes/Colours.h"

namespace ContentBuilder {

const std::string& ScriptArguments::ReadWord() {
  if (!HasMore()) throw std::runtime_error(fmt::format("\"{}\" needs more values", line_.keyword));
  return line_.words[nextValue_++];
}

float ScriptArguments::ReadNumber() {
  return Calculate(ReadWord(), scope_.numbers, random_);
}

vec2 ScriptArguments::ReadPair() {
  // Braces guarantee that the first number is read before the second. Arguments in parentheses
  // would have no fixed order.
  return vec2{ReadNumber(), ReadNumber()};
}

vec3 ScriptArguments::ReadTriple() {
  return vec3{ReadNumber(), ReadNumber(), ReadNumber()};
}

std::vector<vec2> ScriptArguments::ReadRemainingPairs() {
  std::vector<vec2> outline{ReadPair(), ReadPair()};
  while (HasMore()) outline.push_back(ReadPair());
  return outline;
}

vec3 ScriptArguments::ReadLightColour() {
  const vec3 colour = ReadColour(ReadWord());
  return colour * ReadNumber();
}

glm::mat4 ScriptArguments::ReadTransform() {
  // The last step affects the shape first: it is scaled, rolled, tilted, turned and finally moved.
  glm::mat4 transform = glm::translate(scope_.transform, ReadTriple());
  transform = glm::rotate(transform, glm::radians(NumberOption("turn", 0)), vec3(0, 1, 0));
  transform = glm::rotate(transform, glm::radians(NumberOption("tilt", 0)), vec3(1, 0, 0));
  transform = glm::rotate(transform, glm::radians(NumberOption("roll", 0)), vec3(0, 0, 1));
  return glm::scale(transform, vec3(NumberOption("scale", 1)));
}

std::optional<std::string> ScriptArguments::FindOption(const std::string& optionName) {
  // The name is recorded even if the line lacks it, which does no harm in CheckAllRead.
  readOptions_.insert(optionName);
  const auto given = line_.options.find(optionName);
  return given == line_.options.end() ? std::nullopt : std::optional(given->second);
}

float ScriptArguments::NumberOption(const std::string& optionName, float defaultValue) {
  const auto text = FindOption(optionName);
  return text ? Calculate(*text, scope_.numbers, random_) : defaultValue;
}

void ScriptArguments::CheckAllRead() const {
  if (HasMore()) throw std::runtime_error(fmt::format("\"{}\" has too many values", line_.keyword));
  for (const auto& [option, value] : line_.options) {
    if (!readOptions_.contains(option))
      throw std::runtime_error(fmt::format("\"{}\" has no option \"{}\"", line_.keyword, option));
  }
}

}  // namespace ContentBuilder
