/*
 * Hands out the values of one line from left to right, and looks up its options in any order.
 * Values and options can be formulas that use the named numbers of the scope. Each read advances
 * `next_` or records an option's name in `asked_`, and CheckAllUsed compares both with the line.
 * So it must be called last, after everything the line may contain has been asked for.
 */
#include "scenes/Arguments.h"

#include <fmt/format.h>

#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

#include "scenes/Colours.h"

namespace ContentBuilder {

const std::string& Arguments::Word() {
  if (!HasMore()) throw std::runtime_error(fmt::format("\"{}\" needs more values", step_.verb));
  return step_.words[next_++];
}

float Arguments::Number() {
  return Calculate(Word(), scope_.numbers, dice_);
}

vec2 Arguments::Pair() {
  // The braces matter here and in Triple: they guarantee evaluation from left to right, whereas
  // the order of function arguments in parentheses is unspecified.
  return vec2{Number(), Number()};
}

vec3 Arguments::Triple() {
  return vec3{Number(), Number(), Number()};
}

std::vector<vec2> Arguments::Outline() {
  // An outline needs at least two points. With 5 values, the third Pair finds only one number, and
  // Word throws.
  std::vector<vec2> outline{Pair(), Pair()};
  while (HasMore()) outline.push_back(Pair());
  return outline;
}

vec3 Arguments::Light() {
  // Reading the colour in a statement of its own ensures that its word is taken before the
  // strength.
  const vec3 colour = ReadColour(Word());
  return colour * Number();
}

glm::mat4 Arguments::Frame() {
  // Each call multiplies from the right, so a point is scaled first, then rolled, tilted, turned
  // and moved, and finally transformed by the scope's frame. The angles are in degrees.
  glm::mat4 frame = glm::translate(scope_.frame, Triple());
  frame = glm::rotate(frame, glm::radians(Option("turn", 0)), vec3(0, 1, 0));
  frame = glm::rotate(frame, glm::radians(Option("tilt", 0)), vec3(1, 0, 0));
  frame = glm::rotate(frame, glm::radians(Option("roll", 0)), vec3(0, 0, 1));
  return glm::scale(frame, vec3(Option("scale", 1)));
}

std::optional<std::string> Arguments::Text(const std::string& option) {
  // The name is recorded even if the line lacks the option, since this set defines which options
  // CheckAllUsed accepts.
  asked_.insert(option);
  const auto given = step_.options.find(option);
  return given == step_.options.end() ? std::nullopt : std::optional(given->second);
}

float Arguments::Option(const std::string& option, float otherwise) {
  const auto text = Text(option);
  return text ? Calculate(*text, scope_.numbers, dice_) : otherwise;
}

void Arguments::CheckAllUsed() const {
  if (HasMore()) throw std::runtime_error(fmt::format("\"{}\" has too many values", step_.verb));
  for (const auto& [option, value] : step_.options) {
    if (!asked_.contains(option))
      throw std::runtime_error(fmt::format("\"{}\" has no option \"{}\"", step_.verb, option));
  }
}

}  // namespace ContentBuilder
