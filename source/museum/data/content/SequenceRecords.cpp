/*
 * Converts the text of a script argument to a number or a truth value each time it is read.
 * Unsuitable text throws for numbers but counts as false for a bool.
 */
#include "museum/data/content/SequenceRecords.h"

#include "engine/base/Utf8.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {
namespace {

template <class Number>
Number Parse(const std::string& text, const char* problem) {
  if (const auto number = Zelbrook::Utils::Parsing::TryParse<Number>(text)) return *number;
  throw std::invalid_argument(fmt::format("Error while parsing {}: {}", text, problem));
}

}  // namespace

int ArgumentValue::IntValue() const {
  return Parse<int>(StringValue, "not a whole number");
}

float ArgumentValue::FloatValue() const {
  return Parse<float>(StringValue, "not a number");
}

// "1", "true" and "TRUE" give true; "yes" or "2" gives false without an error.
bool ArgumentValue::BoolValue() const {
  return StringValue == "1" || Engine::ToLower(StringValue) == "true";
}

}  // namespace Vantorel::Museum
