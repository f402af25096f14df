#include "story/Calls.h"

#include <regex>

#include "engine/base/Utf8.h"
#include "museum/scripting/methods/ToolingExport.h"
#include "museum/scripting/scopes/Scopes.h"

namespace ContentBuilder::Story {
namespace {

struct Method {
  const ScriptableMethodScope& scope;
  const MethodDescriptor& descriptor;
};

Method FindCalledMethod(const std::string& name) {
  const size_t dot = std::min(name.find('.'), name.size());
  const ScriptableMethodScope* scope = FindScope(AllScriptMethodScopes(), name.substr(0, dot));
  const MethodDescriptor* method = scope ? scope->FindMethod(name.substr(dot + 1)) : nullptr;
  if (!method) throw Mistake("there is no method or action '{}'", name);
  return {*scope, *method};
}

// Replaces each reference in brackets, such as [Task:cat], with the id or text that it stands for.
std::string ReplaceReferences(std::string text, const SymbolTable& symbols) {
  static const std::regex reference(R"(\[(\w+):([^\]]+)\])");
  std::string result;
  for (std::smatch found; std::regex_search(text, found, reference); text = found.suffix())
    result += found.prefix().str() + symbols.GetValue(found[1], found[2]);
  return result + text;
}

// Returns the number of an enumeration's value, or nullopt if the type isn't an enumeration.
std::optional<int> FindEnumValue(const std::string& type, const std::string& name) {
  for (const EnumDescriptor& enumeration : EnumDescriptor::ScriptingEnums()) {
    if (type != enumeration.Name && type != enumeration.Name + "Type") continue;
    for (const auto& member : enumeration.Values) {
      if (member.DefinitionName == name) return member.Value;
    }
    throw Mistake("there is no {} '{}'", enumeration.Name, name);
  }
  return std::nullopt;
}

std::string SymbolKindOf(const ArgumentDescriptor& argument, const Line& call) {
  if (argument.Type == "AudioAsset") return "Asset";
  const auto owner = call.values.find(argument.ArgDependency);
  return owner == call.values.end() ? argument.Type : SymbolTable::ScopedKind(argument.Type, owner->second);
}

std::string CompileArgument(const ArgumentDescriptor& argument, const Line& call,
                            const SymbolTable& symbols) {
  const std::string& value = call.Value(argument.EngineId);
  const std::string type = Engine::ToLower(argument.Type);
  if (type == "string" || type == "uielement") return ReplaceReferences(value, symbols);
  if (type == "int") return std::to_string(ParseInt(value));
  if (type == "float") {
    const float number = ParseFloat(value);
    if (argument.HasRange && (number < argument.MinValue || number > argument.MaxValue))
      throw Mistake("'{}' must be between {} and {}", argument.EngineId, argument.MinValue,
                    argument.MaxValue);
    return value;
  }
  if (type == "boolean") {
    if (value != "true" && value != "false") throw Mistake("'{}' must be true or false", argument.EngineId);
    return value;
  }
  if (const auto member = FindEnumValue(argument.Type, value)) return std::to_string(*member);
  if (argument.Type == "Object" && symbols.Contains(kObjectOfGroup, value))
    return symbols.GetValue(kObjectOfGroup, value);
  return symbols.GetValue(SymbolKindOf(argument, call), value);
}

// If a call for a single object names a group of objects, changes it to the same method for groups. So
// stories needn't distinguish between one lamp and a group of lamps.
void RedirectToGroup(Line& call, const SymbolTable& symbols) {
  if (!call.words[0].starts_with("Object.") || !symbols.Contains("ObjectGroup", call.ValueOr("object")))
    return;
  call.words[0].insert(call.words[0].find('.'), "Group");
  call.values["group"] = call.Take("object");
}

}  // namespace

std::vector<ActionMetadata> DescribeMethods() {
  std::vector<ActionMetadata> actions;
  for (const ScriptableMethodScope* scope : AllScriptMethodScopes()) {
    for (const MethodDescriptor& method : scope->Methods) {
      const std::string name = scope->Scope + '.' + method.MethodId;
      if (scope->Stages == Staging::Acts && !method.Stages &&
          std::ranges::count(method.Arguments, "waypoint", &ArgumentDescriptor::EngineId) > 0)
        throw Mistake("{} has a waypoint, but its row doesn't set the field Stages", name);
      actions.push_back({StableId(name), method.Name, scope->Scope, method.MethodId});
      for (const ArgumentDescriptor& argument : method.Arguments)
        actions.back().Arguments.push_back({StableId(argument.EngineId), argument.EngineId, argument.Type});
    }
  }
  return actions;
}

Staging StagingOf(const Line& call) {
  if (call.text) return Staging::Nothing;
  const auto& [scope, method] = FindCalledMethod(call.words[0]);
  return method.Stages.value_or(scope.Stages);
}

float ExpectedSeconds(const Line& call) {
  constexpr float kSecondsToMoveCamera = 1;
  return StagingOf(call) == Staging::MovesCamera ? kSecondsToMoveCamera
                                                 : FindCalledMethod(call.words[0]).descriptor.Seconds;
}

bool MovesToWaypoint(const Line& call) {
  return call.values.contains("character") && call.values.contains("waypoint") &&
         StagingOf(call) != Staging::Acts;
}

bool ChangesObject(const Line& call) {
  const Staging staging = StagingOf(call);
  return staging == Staging::OffersLooks ||
         (staging == Staging::ChangesLook && call.values.contains("object") && call.ValueOr("index") != "0" &&
          call.ValueOr("change") != "0");
}

ActionCallDefinition CompileCall(Line line, const SymbolTable& symbols) {
  RedirectToGroup(line, symbols);
  const Method method = FindCalledMethod(line.words[0]);
  ActionCallDefinition call{.ActionId = StableId(line.words[0])};
  if (const auto timeout = line.TakeOptionalValue("timeout")) {
    call.HasTimeout = true;
    call.Timeout = ParseFloat(*timeout);
  }
  Line unusedParts = line;
  for (const ArgumentDescriptor& argument : method.descriptor.Arguments) {
    if (argument.Optional && !line.values.contains(argument.EngineId)) continue;
    unusedParts.Take(argument.EngineId);
    call.Arguments.push_back({StableId(argument.EngineId), CompileArgument(argument, line, symbols)});
  }
  unusedParts.CheckForUnknownSettings(1);
  return call;
}

std::string EscapeForAddress(std::string_view text) {
  std::string escaped;
  for (const char letter : text) {
    const bool isSpecial = std::string_view("%&+=?").find(letter) != std::string_view::npos;
    escaped += isSpecial ? fmt::format("%{:02X}", letter) : std::string(1, letter);
  }
  return escaped;
}

}  // namespace ContentBuilder::Story
