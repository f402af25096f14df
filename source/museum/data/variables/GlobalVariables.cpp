/*
 * Stores the story's variables and lists as text in one shared VariableStore, and evaluates
 * conditions on them. Names are put in lower case both when written and when looked up, which is
 * what makes them case-insensitive; values and list items keep their case. The number and bool
 * getters parse the text from GetString on each call. CheckConditional first builds a Condition,
 * which fills in the variables through UnTemplate, and then compares using the same getters.
 */
#include "museum/data/variables/GlobalVariables.h"

#include <unordered_set>

#include "engine/base/Utf8.h"
#include "engine/scene/Shared.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using Engine::ToLower;
using Zelbrook::Utils::Parsing;

namespace {

// The characters that a {name} can have in a template. A variable whose name has another
// character, such as a space, can be set and read, but UnTemplate leaves its braces as they are.
constexpr char kNameCharacters[] = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789._";
constexpr std::string_view kValuePlaceholder = "{value}";

struct VariableStore {
  std::map<std::string, std::string> CurrentVariables;
  std::map<std::string, std::unordered_set<std::string>> CurrentLists;
  bool skipAllDialogue = false;
};

VariableStore& State() {
  return Engine::Shared<VariableStore>();
}

template <class Value>
Value* Find(std::map<std::string, Value>& named, std::string_view name) {
  // The keys are in lower case, so each function that adds a key must call ToLower too, or the
  // entry is never found here.
  const auto found = named.find(ToLower(name));
  return found == named.end() ? nullptr : &found->second;
}

bool AreNearlyEqual(float a, float b) {
  constexpr float kRelativeTolerance = 1e-6f, kMinTolerance = 8 * std::numeric_limits<float>::denorm_min();
  // The tolerance grows with the numbers: near 1000 it is about 0.001. The tiny minimum is needed
  // for 0 and 0, where the relative part is 0 and the strict comparison would fail.
  return std::abs(a - b) < std::max(kRelativeTolerance * std::max(std::abs(a), std::abs(b)), kMinTolerance);
}

// A condition in which each {variable} has been replaced by its value.
struct Condition {
  explicit Condition(const ConditionalCheck& check)
      : name(check.Variable), value(Parsing::Trimmed(GlobalVariables::UnTemplate(check.Value))) {
    // The order matters. {value} must be inserted before UnTemplate runs on the name, which would
    // take it for a variable called "value". The number is parsed last, because the insertion
    // changes the value to "1".
    if (name.find(kValuePlaceholder) != std::string::npos) InsertValueIntoName();
    name = GlobalVariables::UnTemplate(name);
    number = Parsing::TryParse<float>(value);
  }

  // Changes the condition "Room.{value}" = "cafe", for example, into the condition "Room.cafe" = "1".
  void InsertValueIntoName() {
    // Continues behind the inserted text, so a value that itself contains "{value}" can't cause an
    // endless loop.
    for (size_t at = 0; (at = name.find(kValuePlaceholder, at)) != std::string::npos; at += value.size())
      name.replace(at, kValuePlaceholder.size(), value);
    value = "1";
  }

  bool IsEqual() const {
    // Equal as text, or as numbers if the value is one, so "1.0" equals "1". A variable that was
    // never set reads as 0 and therefore equals "0". The text comparison is case-sensitive.
    return GlobalVariables::GetString(name) == value ||
           (number && AreNearlyEqual(GlobalVariables::GetFloat(name), *number));
  }

  std::string name, value;
  std::optional<float> number;
};

}  // namespace

void GlobalVariables::SetVariable(std::string_view name, std::string value) {
  State().CurrentVariables[ToLower(name)] = std::move(value);
}

std::string GlobalVariables::GetString(std::string_view name, const std::string& defaultValue) {
  const std::string* value = Find(State().CurrentVariables, name);
  return value ? *value : defaultValue;
}

int GlobalVariables::GetInt(std::string_view name, int defaultValue) {
  return Parsing::TryParse<int>(GetString(name)).value_or(defaultValue);
}

float GlobalVariables::GetFloat(std::string_view name, float defaultValue) {
  return Parsing::TryParse<float>(GetString(name)).value_or(defaultValue);
}

bool GlobalVariables::GetBool(std::string_view name, bool defaultValue) {
  return Parsing::BoolParse(GetString(name, defaultValue ? "1" : "0"));
}

std::vector<std::string> GlobalVariables::GetKeys() {
  std::vector<std::string> names;
  // The names come out in lower case, not as the caller wrote them, and in sorted order.
  for (const auto& [name, value] : State().CurrentVariables) names.push_back(name);
  return names;
}

void GlobalVariables::AddToList(std::string_view listId, std::string value) {
  State().CurrentLists[ToLower(listId)].insert(std::move(value));
}

void GlobalVariables::AddToList(std::string_view listId, const std::vector<std::string>& values) {
  State().CurrentLists[ToLower(listId)].insert(values.begin(), values.end());
}

void GlobalVariables::RemoveFromList(std::string_view listId, const std::string& value) {
  if (auto* list = Find(State().CurrentLists, listId)) list->erase(value);
}

void GlobalVariables::ClearList(std::string_view listId) {
  if (auto* list = Find(State().CurrentLists, listId)) list->clear();
}

void GlobalVariables::SetList(std::string_view listId, const std::vector<std::string>& newContents) {
  // AddToList only adds to what is there, so the old contents must go first.
  ClearList(listId);
  AddToList(listId, newContents);
}

bool GlobalVariables::ListContains(std::string_view listId, const std::string& value) {
  const auto* list = Find(State().CurrentLists, listId);
  return list && list->contains(value);
}

std::string GlobalVariables::UnTemplate(std::string_view textWithVariablesToReplace) {
  std::string textWithValues;
  std::string_view remainingText = textWithVariablesToReplace;
  while (true) {
    // In "Hello, {player.name}!" the brace is at 7 and the name ends at 19. With the value "Ada",
    // "Hello, Ada" is appended and "!" remains for the next round.
    const size_t openingBrace = remainingText.find('{');
    if (openingBrace == remainingText.npos) return textWithValues.append(remainingText);
    const size_t nameEnd = remainingText.find_first_not_of(kNameCharacters, openingBrace + 1);
    if (nameEnd == remainingText.npos) return textWithValues.append(remainingText);

    const std::string_view name = remainingText.substr(openingBrace + 1, nameEnd - openingBrace - 1);
    const bool isVariableName = remainingText[nameEnd] == '}' && !name.empty();
    const std::string* value = isVariableName ? Find(State().CurrentVariables, name) : nullptr;
    if (value) {
      // The value goes straight to the result and isn't searched again, so braces inside a value
      // stay as text.
      textWithValues.append(remainingText.substr(0, openingBrace)).append(*value);
      remainingText.remove_prefix(nameEnd + 1);
    } else {
      // Copies only up to nameEnd, because the character there may be another opening brace: in
      // "{{player.name}" the first brace is kept and the variable is still replaced. At least the
      // brace is consumed, so the loop ends.
      textWithValues.append(remainingText.substr(0, nameEnd));
      remainingText.remove_prefix(nameEnd);
    }
  }
}

bool GlobalVariables::CheckConditional(const ConditionalCheck& check) {
  const Condition condition(check);
  // clang-format off
  switch (check.Operator) {
    case ConditionalOperator::EqualTo:        return condition.IsEqual();
    case ConditionalOperator::NotEqual:       return !condition.IsEqual();
    // A value that isn't a number counts as 0 here and in LessThan.
    case ConditionalOperator::GreaterThan:    return GetFloat(condition.name) > condition.number.value_or(0);
    case ConditionalOperator::LessThan:       return GetFloat(condition.name) < condition.number.value_or(0);
    // For the list operators, the condition's name is the list's id, and the value must match an
    // item exactly. A list that doesn't exist contains nothing.
    case ConditionalOperator::Contains:       return ListContains(condition.name, condition.value);
    case ConditionalOperator::DoesNotContain: return !ListContains(condition.name, condition.value);
    case ConditionalOperator::IsTrue:         return GetBool(condition.name);
    case ConditionalOperator::IsFalse:        return !GetBool(condition.name);
  }
  // clang-format on
  return false;
}

bool& GlobalVariables::DebugSkipAllDialogue() {
  return State().skipAllDialogue;
}

}  // namespace Vantorel::Museum
