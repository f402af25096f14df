/*
 * Stores the arguments of a script call under their names and converts them on request. The
 * constructors only copy texts and values; the conversion happens in Find, on which the other
 * getters build directly or through Get. A mistake in an argument therefore shows up when a method
 * reads it, not when the call is created.
 */
#include "museum/scripting/methods/MethodCall.h"

#include <fmt/ranges.h>

#include "utils/Parsing.h"

namespace Vantorel::Museum {

MethodCall::MethodCall(const ActionCallDefinition& actionCall, const ActionMetadata& action,
                       std::weak_ptr<SequenceRunner> runner)
    : Runner(std::move(runner)),
      ActionCall(actionCall),
      EngineScope(action.EngineScope),
      EngineId(action.EngineId) {
  // Script records identify arguments by id, but methods ask for them by name, so the definitions
  // translate between the two. A value without a matching definition is dropped, and a definition
  // without a value adds no entry.
  for (const ArgumentDefinition& definition : action.Arguments) {
    for (const ArgumentValue& value : actionCall.Arguments) {
      if (value.ArgumentId == definition.ArgumentId) Arguments[definition.Name] = value;
    }
  }
}

// EngineScope and EngineId stay empty here. InvokeDirect sets them afterwards.
MethodCall::MethodCall(const std::map<std::string, std::string>& arguments) {
  for (const auto& [name, text] : arguments) Arguments[name].StringValue = text;
}

template <class T>
std::optional<T> MethodCall::Find(std::string_view name) const {
  const auto found = Arguments.find(name);
  if (found == Arguments.end()) return std::nullopt;
  const ArgumentValue& value = found->second;
  if constexpr (std::is_same_v<T, std::string>) {
    // Texts and bools are handled before the blank check, so a blank text is returned as it is and
    // doesn't count as missing.
    return value.StringValue;
  } else if constexpr (std::is_same_v<T, bool>) {
    return value.BoolValue();
  } else if (Zelbrook::Utils::Parsing::IsBlank(value.StringValue)) {
    return std::nullopt;
  } else if constexpr (std::is_same_v<T, float>) {
    return value.FloatValue();
  } else {
    return T(value.IntValue());
  }
}

// The body of Find is visible only in this source file, so other files can link only to the types
// listed here. A new id type needs its own line.
template std::optional<int> MethodCall::Find(std::string_view) const;
template std::optional<float> MethodCall::Find(std::string_view) const;
template std::optional<bool> MethodCall::Find(std::string_view) const;
template std::optional<std::string> MethodCall::Find(std::string_view) const;
template std::optional<AssetId> MethodCall::Find(std::string_view) const;
template std::optional<CharacterId> MethodCall::Find(std::string_view) const;
template std::optional<ObjectGroupId> MethodCall::Find(std::string_view) const;
template std::optional<ObjectId> MethodCall::Find(std::string_view) const;
template std::optional<PlacementId> MethodCall::Find(std::string_view) const;
template std::optional<SequenceId> MethodCall::Find(std::string_view) const;
template std::optional<TaskId> MethodCall::Find(std::string_view) const;
template std::optional<WaypointId> MethodCall::Find(std::string_view) const;

std::optional<int> MethodCall::TryGetId(std::string_view name) const {
  // Starts from the text and not from Find<int>, so that IntValue() is never asked to convert a
  // text that isn't a number.
  return Zelbrook::Utils::Parsing::TryParse<int>(Get<std::string>(name, ""));
}

float MethodCall::GetPositiveNumber(std::string_view name, float fallback) const {
  const float value = Get(name, fallback);
  // NaN also gives the fallback, because the comparison is false. The fallback itself isn't
  // checked.
  return value > 0 ? value : fallback;
}

std::vector<CharacterId> MethodCall::GetCharacterArguments() const {
  std::vector<CharacterId> ids;
  for (int n = 1; n <= kMaxNumberedCharacters; ++n) {
    // Gaps close up: if only character1 and character3 are set, the result has two ids and the
    // second is character3. A position in the result is therefore not the number in the name.
    if (const auto id = Find<CharacterId>(fmt::format("character{}", n))) ids.push_back(*id);
  }
  return ids;
}

std::string MethodCall::DescribeForLog(std::string_view action) const {
  return fmt::format("Happened when {} from the method call with sequence ID {}", action,
                     ActionCall.SequenceItemId);
}

std::string MethodCall::ToString() const {
  std::vector<std::string> arguments;
  // The map is sorted by name, so the order in the text doesn't depend on the order in the script.
  for (const auto& [name, value] : Arguments) arguments.push_back(name + ": " + value.StringValue);
  return fmt::format("{}.{}({})", EngineScope, EngineId, fmt::join(arguments, ", "));
}

}  // namespace Vantorel::Museum
