/*
 * Compiles the method calls of a story into ids and argument texts, and tells other code what a
 * call does to the scene. Both start by looking up a name such as "Object.ShowPlacementChoices" in
 * the table of script methods. The row found there lists the arguments, whose types decide how
 * each value is checked and converted, and it can override the effect of its method group.
 * DescribeScriptMethods exports the same table with ids built in the same way as those in compiled
 * calls. Errors are reported by throwing a Mistake.
 */
#include "story/Calls.h"

#include <regex>

#include "engine/base/Utf8.h"
#include "museum/scripting/methods/ToolingExport.h"
#include "museum/scripting/scopes/Scopes.h"

namespace ContentBuilder::Story {
namespace {

// Refers to entries of the method table and doesn't copy them.
struct Method {
  const ScriptableMethodScope& scope;
  const MethodDescriptor& descriptor;
};

// Splits the name at its first dot: "Object.ShowPlacementChoices" is the method
// "ShowPlacementChoices" in the group "Object".
Method FindCalledMethod(const std::string& name) {
  const size_t dot = std::min(name.find('.'), name.size());
  const ScriptableMethodScope* scope = FindMethodGroup(AllScriptMethodGroups(), name.substr(0, dot));
  const MethodDescriptor* method = scope ? scope->FindMethod(name.substr(dot + 1)) : nullptr;
  if (!method) throw Mistake("there is no method or action '{}'", name);
  return {*scope, *method};
}

// Replaces each reference in brackets, such as [Task:cat], with the id or text that it stands for.
std::string ReplaceReferences(std::string text, const SymbolTable& symbols) {
  static const std::regex reference(R"(\[(\w+):([^\]]+)\])");
  std::string result;
  // In "Find [Task:cat] now", the prefix is "Find ", the kind "Task" and the name "cat". The
  // search goes on with " now", so brackets in an inserted value aren't replaced again. After the
  // loop, `text` is the rest without references.
  for (std::smatch found; std::regex_search(text, found, reference); text = found.suffix())
    result += found.prefix().str() + symbols.GetValue(found[1], found[2]);
  return result + text;
}

// Returns the integer behind a named value of an enumeration. Returns nullopt if the type isn't an
// enumeration.
std::optional<int> FindEnumValue(const std::string& type, const std::string& name) {
  for (const EnumDescriptor& enumeration : EnumDescriptor::ScriptingEnums()) {
    // A method's row may name the type with or without "Type" at its end.
    const bool isThisEnumeration = type == enumeration.Name || type == enumeration.Name + "Type";
    if (!isThisEnumeration) continue;
    for (const auto& member : enumeration.Values) {
      if (member.DefinitionName == name) return member.Value;
    }
    // An unknown value of a known enumeration is an error here. If nullopt were returned,
    // CompileArgument would go on to look for a symbol of this name.
    throw Mistake("there is no {} '{}'", enumeration.Name, name);
  }
  return std::nullopt;
}

// Returns the kind under which the symbol table lists the argument's value. Sounds are listed as
// "Asset", like all files added by AddAssetFile. If the argument depends on another one that the
// call contains, the kind also includes that one's value, so the same name can mean different
// things for different owners.
std::string SymbolKindOf(const ArgumentDescriptor& argument, const ScriptLine& call) {
  if (argument.Type == "AudioAsset") return "Asset";
  const auto owner = call.values.find(argument.ArgDependency);
  return owner == call.values.end() ? argument.Type
                                    : SymbolTable::JoinKindAndOwnerName(argument.Type, owner->second);
}

std::string CompileArgument(const ArgumentDescriptor& argument, const ScriptLine& call,
                            const SymbolTable& symbols) {
  const std::string& value = call.Value(argument.EngineId);
  // Only the simple types are compared in lower case. Enumerations and symbol kinds below need the
  // exact spelling of `argument.Type`.
  const std::string type = Engine::ToLower(argument.Type);
  if (type == "string" || type == "uielement") return ReplaceReferences(value, symbols);
  if (type == "int") return std::to_string(ParseInt(value));
  if (type == "float") {
    const float number = ParseFloat(value);
    // Both limits are themselves allowed.
    const bool isOutsideRange = number < argument.MinValue || number > argument.MaxValue;
    if (argument.HasRange && isOutsideRange)
      throw Mistake("'{}' must be between {} and {}", argument.EngineId, argument.MinValue,
                    argument.MaxValue);
    // The text is returned as it was written, so the number isn't rounded by a conversion to float
    // and back.
    return value;
  }
  if (type == "boolean") {
    if (value != "true" && value != "false") throw Mistake("'{}' must be true or false", argument.EngineId);
    return value;
  }
  // Enumerations are tried before symbols, because the symbol lookup at the end takes every type
  // that is left.
  if (const auto enumValue = FindEnumValue(argument.Type, value)) return std::to_string(*enumValue);
  const bool isGroupInsteadOfObject =
      argument.Type == "Object" && symbols.Contains(kSingleObjectOfGroup, value);
  if (isGroupInsteadOfObject) return symbols.GetValue(kSingleObjectOfGroup, value);
  return symbols.GetValue(SymbolKindOf(argument, call), value);
}

// The result follows the order of the method's row, not that of the call. Optional arguments that
// the call lacks are left out, and each value is identified by the StableId of its name, as in
// DescribeMethod.
std::vector<ArgumentValue> CompileArguments(const ScriptLine& call, const MethodDescriptor& method,
                                            const SymbolTable& symbols) {
  std::vector<ArgumentValue> compiledArguments;
  for (const ArgumentDescriptor& argument : method.Arguments) {
    const std::string& name = argument.EngineId;
    const bool isOmitted = argument.Optional && !call.values.contains(name);
    if (!isOmitted) compiledArguments.push_back({StableId(name), CompileArgument(argument, call, symbols)});
  }
  return compiledArguments;
}

// Returns true if the argument "object" of a call is the name of a group of objects, although the method is
// meant for a single object.
bool IsForGroupOfObjects(const ScriptLine& call, const SymbolTable& symbols) {
  // The dot matters: without it, calls that already begin with "ObjectGroup." would match too.
  return call.words[0].starts_with("Object.") && symbols.Contains("ObjectGroup", call.ValueOr("object"));
}

// Replaces a method for single objects with its version for groups, for example Object.ShowPlacementChoices
// with ObjectGroup.ShowPlacementChoices. So stories needn't distinguish between one lamp and a group of
// lamps.
void ReplaceByMethodForGroups(ScriptLine& call) {
  call.words[0].insert(call.words[0].find('.'), "Group");
  // The name moves from "object" to "group". If "object" stayed, ThrowIfCallHasUnknownArgument
  // could report it as an argument that the group method doesn't have.
  call.values["group"] = call.PopValue("object");
}

// Checks a row of the game's table of script methods. If a method for characters has a waypoint, its row must
// set the field Effect. Without this field, the story compiler would assume that the character acts on the
// spot (MethodEffect::Acts). That is wrong for most methods with a waypoint, because they move the character.
void ThrowIfEffectIsMissing(const ScriptableMethodScope& scope, const MethodDescriptor& method) {
  const bool hasWaypoint =
      std::ranges::count(method.Arguments, "waypoint", &ArgumentDescriptor::EngineId) > 0;
  const bool isEffectMissing = scope.Effect == MethodEffect::Acts && !method.Effect;
  if (hasWaypoint && isEffectMissing)
    throw Mistake("{}.{} has a waypoint, but its row doesn't set the field Effect", scope.Scope,
                  method.MethodId);
}

// Takes a copy of the call, because it removes every argument that the method knows. If anything
// but the method's name is left, the call has a misspelled or unsuitable argument.
void ThrowIfCallHasUnknownArgument(ScriptLine methodCall, const MethodDescriptor& method) {
  constexpr size_t kWordCountOfMethodName = 1;
  for (const ArgumentDescriptor& argument : method.Arguments) methodCall.PopOptionalValue(argument.EngineId);
  methodCall.ThrowIfHasUnreadParts(kWordCountOfMethodName);
}

ActionMetadata DescribeMethod(const ScriptableMethodScope& scope, const MethodDescriptor& method) {
  // CompileMethodCall computes the id from the name written in the call, such as
  // "Object.ShowPlacementChoices". Both texts must have the same form, or compiled calls won't
  // match these descriptions.
  const int id = StableId(scope.Scope + '.' + method.MethodId);
  ActionMetadata description{id, method.Name, scope.Scope, method.MethodId};
  for (const ArgumentDescriptor& argument : method.Arguments)
    description.Arguments.push_back({StableId(argument.EngineId), argument.EngineId, argument.Type});
  return description;
}

}  // namespace

std::vector<ActionMetadata> DescribeScriptMethods() {
  std::vector<ActionMetadata> methods;
  for (const ScriptableMethodScope* scope : AllScriptMethodGroups()) {
    for (const MethodDescriptor& method : scope->Methods) {
      ThrowIfEffectIsMissing(*scope, method);
      methods.push_back(DescribeMethod(*scope, method));
    }
  }
  return methods;
}

MethodEffect EffectOnScene(const ScriptLine& scriptLine) {
  // Spoken lines must be handled first, since they don't name a method that could be looked up.
  if (IsSpoken(scriptLine)) return MethodEffect::Nothing;
  const auto& [scope, method] = FindCalledMethod(scriptLine.words[0]);
  // The effect in the method's own row takes precedence over that of its group.
  return method.Effect.value_or(scope.Effect);
}

bool LetsPlayerChooseFurniture(const ScriptLine& scriptLine) {
  return EffectOnScene(scriptLine) == MethodEffect::OffersDesigns;
}

float ExpectedDurationSeconds(const ScriptLine& methodCall) {
  constexpr float kSecondsToMoveCamera = 1;
  // Camera movements count as one second, whatever their row says.
  if (EffectOnScene(methodCall) == MethodEffect::MovesCamera) return kSecondsToMoveCamera;
  return FindCalledMethod(methodCall.words[0]).descriptor.Seconds;
}

// A waypoint alone isn't enough: if the effect is Acts, the character stays on the spot.
// ThrowIfEffectIsMissing makes sure that Acts isn't just assumed for a method with a waypoint.
bool MovesCharacterToWaypoint(const ScriptLine& methodCall) {
  return methodCall.values.contains("character") && methodCall.values.contains("waypoint") &&
         EffectOnScene(methodCall) != MethodEffect::Acts;
}

// A call that offers designs to the player counts in any case. One that changes the design counts
// only if it has an object and neither index=0 nor change=0; with index=2 and no "change", for
// example, the result is true.
bool RepairsOrReplacesObject(const ScriptLine& methodCall) {
  const bool changesObject =
      EffectOnScene(methodCall) == MethodEffect::ChangesDesign && methodCall.values.contains("object");
  const bool showsRuinAgain = methodCall.ValueOr("index") == "0";
  const bool keepsPresentDesign = methodCall.ValueOr("change") == "0";
  return LetsPlayerChooseFurniture(methodCall) || (changesObject && !showsRuinAgain && !keepsPresentDesign);
}

ActionCallDefinition CompileMethodCall(ScriptLine methodCall, const SymbolTable& symbols) {
  // This must come first, because it changes the name from which the method and its id are found.
  if (IsForGroupOfObjects(methodCall, symbols)) ReplaceByMethodForGroups(methodCall);
  const std::string& methodName = methodCall.words[0];
  const MethodDescriptor& method = FindCalledMethod(methodName).descriptor;
  const int methodId = StableId(methodName);
  ActionCallDefinition compiledCall{.ActionId = methodId};
  // A timeout belongs to the call and not to the method's arguments. It is taken out here, so that
  // it isn't reported as unknown below.
  if (const auto timeout = methodCall.PopOptionalValue("timeout")) {
    compiledCall.HasTimeout = true;
    compiledCall.Timeout = ParseFloat(*timeout);
  }
  compiledCall.Arguments = CompileArguments(methodCall, method, symbols);
  ThrowIfCallHasUnknownArgument(methodCall, method);
  return compiledCall;
}

// Replaces the characters that have a meaning in the arguments of a URL with "%" and their
// hexadecimal code: "tea&cake=1" becomes "tea%26cake%3D1". "%" itself is replaced too, so that it
// can't be mistaken for the start of such a code. Other characters, including spaces, stay as they
// are.
std::string EscapeUrlArgument(std::string_view text) {
  std::string escaped;
  for (const char letter : text) {
    const bool isSpecial = std::string_view("%&+=?").find(letter) != std::string_view::npos;
    escaped += isSpecial ? fmt::format("%{:02X}", letter) : std::string(1, letter);
  }
  return escaped;
}

}  // namespace ContentBuilder::Story
