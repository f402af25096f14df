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

Method MethodCalled(const std::string& name) {
  const size_t dot = std::min(name.find('.'), name.size());
  const ScriptableMethodScope* scope = FindScope(AllScopes(), name.substr(0, dot));
  const MethodDescriptor* method = scope ? scope->FindMethod(name.substr(dot + 1)) : nullptr;
  if (!method) throw Mistake("there is no method or action '{}'", name);
  return {*scope, *method};
}

// Replaces each reference in brackets, such as [Task:cat], with the id or text that it stands for.
std::string WithMeanings(std::string text, const Glossary& glossary) {
  static const std::regex reference(R"(\[(\w+):([^\]]+)\])");
  std::string filled;
  for (std::smatch found; std::regex_search(text, found, reference); text = found.suffix())
    filled += found.prefix().str() + glossary.Meaning(found[1], found[2]);
  return filled + text;
}

// Returns the number of an enumeration's value, or nullopt if the type isn't an enumeration.
std::optional<int> MemberOf(const std::string& type, const std::string& name) {
  for (const EnumDescriptor& enumeration : EnumDescriptor::ScriptingEnums()) {
    if (type != enumeration.Name && type != enumeration.Name + "Type") continue;
    for (const auto& member : enumeration.Values) {
      if (member.DefinitionName == name) return member.Value;
    }
    throw Mistake("there is no {} '{}'", enumeration.Name, name);
  }
  return std::nullopt;
}

std::string KindOf(const ArgumentDescriptor& argument, const Line& call) {
  if (argument.Type == "AudioAsset") return "Asset";
  const auto owner = call.values.find(argument.ArgDependency);
  return owner == call.values.end() ? argument.Type : Glossary::KindWithin(argument.Type, owner->second);
}

std::string ValueOf(const ArgumentDescriptor& argument, const Line& call, const Glossary& glossary) {
  const std::string& written = call.Value(argument.EngineId);
  const std::string type = Engine::ToLower(argument.Type);
  if (type == "string" || type == "uielement") return WithMeanings(written, glossary);
  if (type == "int") return std::to_string(WholeNumber(written));
  if (type == "float") {
    const float number = Number(written);
    if (argument.HasRange && (number < argument.MinValue || number > argument.MaxValue))
      throw Mistake("'{}' runs from {} to {}", argument.EngineId, argument.MinValue, argument.MaxValue);
    return written;
  }
  if (type == "boolean") {
    if (written != "true" && written != "false") throw Mistake("'{}' is true or false", argument.EngineId);
    return written;
  }
  if (const auto member = MemberOf(argument.Type, written)) return std::to_string(*member);
  if (argument.Type == "Object" && glossary.Knows(kOneOfGroup, written))
    return glossary.Meaning(kOneOfGroup, written);
  return glossary.Meaning(KindOf(argument, call), written);
}

// If a call for a single object names a group of objects, changes it to the same method for groups. So
// stories needn't distinguish between one lamp and a group of lamps.
void TurnToGroup(Line& call, const Glossary& glossary) {
  if (!call.words[0].starts_with("Object.") || !glossary.Knows("ObjectGroup", call.ValueOr("object"))) return;
  call.words[0].insert(call.words[0].find('.'), "Group");
  call.values["group"] = call.Take("object");
}

}  // namespace

std::vector<ActionMetadata> DescribeMethods() {
  std::vector<ActionMetadata> actions;
  for (const ScriptableMethodScope* scope : AllScopes()) {
    for (const MethodDescriptor& method : scope->Methods) {
      const std::string name = scope->Scope + '.' + method.MethodId;
      if (scope->Stages == Staging::Acts && !method.Stages &&
          std::ranges::count(method.Arguments, "waypoint", &ArgumentDescriptor::EngineId) > 0)
        throw Mistake("{} has a waypoint, but doesn't say what it Stages", name);
      actions.push_back({StableId(name), method.Name, scope->Scope, method.MethodId});
      for (const ArgumentDescriptor& argument : method.Arguments)
        actions.back().Arguments.push_back({StableId(argument.EngineId), argument.EngineId, argument.Type});
    }
  }
  return actions;
}

Staging StagingOf(const Line& call) {
  if (call.text) return Staging::Nothing;
  const auto& [scope, method] = MethodCalled(call.words[0]);
  return method.Stages.value_or(scope.Stages);
}

float SecondsOf(const Line& call) {
  constexpr float kToMoveTheCamera = 1;
  return StagingOf(call) == Staging::MovesCamera ? kToMoveTheCamera
                                                 : MethodCalled(call.words[0]).descriptor.Seconds;
}

bool TakesHerThere(const Line& call) {
  return call.values.contains("character") && call.values.contains("waypoint") &&
         StagingOf(call) != Staging::Acts;
}

bool IsChange(const Line& call) {
  const Staging staging = StagingOf(call);
  return staging == Staging::OffersLooks ||
         (staging == Staging::ChangesLook && call.values.contains("object") && call.ValueOr("index") != "0" &&
          call.ValueOr("change") != "0");
}

ActionCallDefinition ReadCall(Line line, const Glossary& glossary) {
  TurnToGroup(line, glossary);
  const Method method = MethodCalled(line.words[0]);
  ActionCallDefinition call{.ActionId = StableId(line.words[0])};
  if (const auto timeout = line.TakeIfGiven("timeout")) {
    call.HasTimeout = true;
    call.Timeout = Number(*timeout);
  }
  Line unread = line;
  for (const ArgumentDescriptor& argument : method.descriptor.Arguments) {
    if (argument.Optional && !line.values.contains(argument.EngineId)) continue;
    unread.Take(argument.EngineId);
    call.Arguments.push_back({StableId(argument.EngineId), ValueOf(argument, line, glossary)});
  }
  unread.ExpectNoMore(1);
  return call;
}

std::string EscapedForAddress(std::string_view text) {
  std::string escaped;
  for (const char letter : text) {
    const bool isSpecial = std::string_view("%&+=?").find(letter) != std::string_view::npos;
    escaped += isSpecial ? fmt::format("%{:02X}", letter) : std::string(1, letter);
  }
  return escaped;
}

}  // namespace ContentBuilder::Story
