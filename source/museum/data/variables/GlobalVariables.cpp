#include "museum/data/variables/GlobalVariables.h"

#include <unordered_set>

#include "engine/base/Utf8.h"
#include "engine/scene/Shared.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using Engine::ToLower;
using Zelbrook::Utils::Parsing;

namespace {

constexpr char kNameCharacters[] = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789._";
constexpr std::string_view kValueMark = "{value}";

struct Store {
  std::map<std::string, std::string> CurrentVariables;
  std::map<std::string, std::unordered_set<std::string>> CurrentLists;
  bool skipAllDialogue = false;
};

Store& State() {
  return Engine::Shared<Store>();
}

template <class Value>
Value* Find(std::map<std::string, Value>& named, std::string_view name) {
  const auto found = named.find(ToLower(name));
  return found == named.end() ? nullptr : &found->second;
}

bool AreAboutEqual(float a, float b) {
  constexpr float kShare = 1e-6f, kLeast = 8 * std::numeric_limits<float>::denorm_min();
  return std::abs(a - b) < std::max(kShare * std::max(std::abs(a), std::abs(b)), kLeast);
}

// A condition in which each {variable} has been replaced by its value.
struct Question {
  explicit Question(const ConditionalCheck& check)
      : name(check.Variable), value(Parsing::Trimmed(GlobalVariables::UnTemplate(check.Value))) {
    if (name.find(kValueMark) != std::string::npos) MoveValueIntoName();
    name = GlobalVariables::UnTemplate(name);
    number = Parsing::TryParse<float>(value);
  }

  // Inserts the value into the variable's name. For example, the name "Room.{value}" with the value "cafe"
  // checks whether the variable "Room.cafe" is "1".
  void MoveValueIntoName() {
    for (size_t at = 0; (at = name.find(kValueMark, at)) != std::string::npos; at += value.size())
      name.replace(at, kValueMark.size(), value);
    value = "1";
  }

  bool IsEqual() const {
    return GlobalVariables::GetString(name) == value ||
           (number && AreAboutEqual(GlobalVariables::GetFloat(name), *number));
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
  ClearList(listId);
  AddToList(listId, newContents);
}

bool GlobalVariables::ListContains(std::string_view listId, const std::string& value) {
  const auto* list = Find(State().CurrentLists, listId);
  return list && list->contains(value);
}

std::string GlobalVariables::UnTemplate(std::string_view rest) {
  std::string filled;
  for (size_t open; (open = rest.find('{')) != rest.npos;) {
    const size_t close = rest.find_first_not_of(kNameCharacters, open + 1);
    if (close == rest.npos) break;
    const std::string_view name = rest.substr(open + 1, close - open - 1);
    const bool isTemplate = rest[close] == '}' && !name.empty();
    const std::string* value = isTemplate ? Find(State().CurrentVariables, name) : nullptr;
    filled += rest.substr(0, value ? open : close);
    if (value) filled += *value;
    rest.remove_prefix(value ? close + 1 : close);
  }
  return filled.append(rest);
}

bool GlobalVariables::CheckConditional(const ConditionalCheck& check) {
  const Question asked(check);
  // clang-format off
  switch (check.Operator) {
    case ConditionalOperator::EqualTo:        return asked.IsEqual();
    case ConditionalOperator::NotEqual:       return !asked.IsEqual();
    case ConditionalOperator::GreaterThan:    return GetFloat(asked.name) > asked.number.value_or(0);
    case ConditionalOperator::LessThan:       return GetFloat(asked.name) < asked.number.value_or(0);
    case ConditionalOperator::Contains:       return ListContains(asked.name, asked.value);
    case ConditionalOperator::DoesNotContain: return !ListContains(asked.name, asked.value);
    case ConditionalOperator::IsTrue:         return GetBool(asked.name);
    case ConditionalOperator::IsFalse:        return !GetBool(asked.name);
  }
  // clang-format on
  return false;
}

bool& GlobalVariables::DebugSkipAllDialogue() {
  return State().skipAllDialogue;
}

}  // namespace Vantorel::Museum
