#pragma once

#include "engine/routines/Routine.h"
#include "museum/scripting/methods/MethodCall.h"

namespace Vantorel::Museum {

// Describes an argument to those who write scripts. A running call never looks at it.
struct ArgumentDescriptor {
  std::string Name, EngineId, Type, Description;
  float MinValue = 0, MaxValue = 0;
  bool HasRange = false, Optional = false;
  std::string DefaultValue;   // a proposal; each method has its own fallback
  std::string ArgDependency;  // the argument whose value narrows this one's choices
  bool Deprecated = false, ForArray = false;
  FIELDS(Name, EngineId, Type, Description, MinValue, MaxValue, HasRange, Optional, DefaultValue,
         ArgDependency, Deprecated, ForArray)

  ArgumentDescriptor Proposing(std::string value) const;
  ArgumentDescriptor DependingOn(std::string engineId) const;
  ArgumentDescriptor Between(float least, float most) const;
};

ArgumentDescriptor Required(std::string engineId, std::string name, std::string type,
                            std::string description);
ArgumentDescriptor Optional(std::string engineId, std::string name, std::string type,
                            std::string defaultValue, std::string description);
// The required "character", "object" or "waypoint", by its type: Subject("Character", "The one who walks").
ArgumentDescriptor Subject(const std::string& type, std::string description);
// The optional "character1" to "character6".
std::vector<ArgumentDescriptor> NumberedCharacterArguments(const std::string& description);

// What a method does to a scene, for those who only read scripts: the story's builder, and whoever looks for
// something to do.
enum class Staging {
  Nothing,
  Acts,     // she does something where she is
  Walks,    // to the waypoint
  Comes,    // there, from wherever she is
  Appears,  // there, at once if nobody sees it
  Slides,   // there, where one can't walk
  Sits,
  Rises,  // and goes to the waypoint, if there is one
  Leaves,
  LooksAtThing,
  LooksAtUs,
  Aims,     // the camera, as its arguments tell
  Chooses,  // the player does, how the object looks from now on
  Changes,  // the object's look
  Shows     // something else that players see to
};

// One row of a scope's table.
struct MethodDescriptor {
  std::string Name, MethodId, Description;
  // Plays it. Without one, the immediate form is all there is to it.
  Engine::Routine (*Function)(MethodCall call) = nullptr;
  // Leaves at once what playing it would leave.
  void (*ImmediateFunction)(const MethodCall& call) = nullptr;
  std::vector<ArgumentDescriptor> Arguments;
  std::optional<Staging> Stages;  // else as its scope does
  float Seconds = 0;              // that players usually wait for it
  bool Deprecated = false;
  bool ManualTimeout = false;  // it minds the call's time-out itself
  // Whether the immediate form takes its place while the player skips.
  bool (*AllowSkipThrough)(const MethodCall& call) = nullptr;
  bool AllowSkipUI = true;
};

inline bool Always(const MethodCall&) {
  return true;
}

// The methods that scripts can call under one name, such as "Camera". A scope is only its table, and needs no
// world.
class ScriptableMethodScope {
 public:
  const std::string Scope, ScopeDescription;
  const std::vector<MethodDescriptor> Methods;
  const Staging Stages = Staging::Nothing;  // what most of its methods do

  // Waits for the method's end; if the call has a time-out, for that instead, and the method goes on by
  // itself.
  Engine::Routine Invoke(MethodCall call) const;
  // A method that fails is reported.
  void InvokeImmediate(const MethodCall& call) const;
  Engine::Routine InvokeDirect(std::string methodId,
                               const std::map<std::string, std::string>& argumentsByName) const;

  bool AllowSkipThrough(const MethodCall& call) const;
  bool AllowSkipUI(const MethodCall& call) const;

  const MethodDescriptor* FindMethod(std::string_view methodId) const;
  Staging StagingOf(std::string_view methodId) const;
};

using ScopeList = std::span<const ScriptableMethodScope* const>;
const ScriptableMethodScope* FindScope(ScopeList scopes, std::string_view name);

// None when the content lacks the call's action.
std::optional<MethodCall> ParseActionCall(const ActionCallDefinition& actionCall,
                                          std::weak_ptr<SequenceRunner> runner = {});
// The calls among the items of a sequence.
std::vector<MethodCall> CallsAmong(std::span<const SequenceItemId> items);

}  // namespace Vantorel::Museum
