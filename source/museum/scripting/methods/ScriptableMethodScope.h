#pragma once

#include "engine/routines/Routine.h"
#include "museum/scripting/methods/MethodCall.h"

namespace Vantorel::Museum {

// Describes an argument of a script method to the authors of scripts, and to the story-builder, which checks
// the calls. It has no effect when the method is called.
struct ArgumentDescriptor {
  std::string Name, EngineId, Type, Description;
  float MinValue = 0, MaxValue = 0;
  bool HasRange = false, Optional = false;
  // Only information for the authors of scripts. If a call lacks the argument, the method uses its own
  // default.
  std::string DefaultValue;
  std::string ArgDependency;  // id of another argument, whose value limits the possible values of this one
  bool Deprecated = false, ForArray = false;
  FIELDS(Name, EngineId, Type, Description, MinValue, MaxValue, HasRange, Optional, DefaultValue,
         ArgDependency, Deprecated, ForArray)

  ArgumentDescriptor WithDefault(std::string value) const;
  ArgumentDescriptor DependingOn(std::string otherArgumentId) const;
  ArgumentDescriptor WithRange(float min, float max) const;
};

ArgumentDescriptor Required(std::string engineId, std::string name, std::string type,
                            std::string description);
ArgumentDescriptor Optional(std::string engineId, std::string name, std::string type,
                            std::string defaultValue, std::string description);
// Returns a required argument that is named after its type. For example,
// ArgumentNamedLikeType("Character", "The one who walks") has the id "character".
ArgumentDescriptor ArgumentNamedLikeType(const std::string& typeName, std::string description);
// Returns the optional arguments "character1" to "character6".
std::vector<ArgumentDescriptor> OptionalCharacterArguments(const std::string& descriptionOfEach);

// The effect of a script method on the characters, the furniture or the camera. This is for code that
// examines scripts without playing them, such as the story-builder.
enum class MethodEffect {
  Nothing,
  Acts,     // a character does something on the spot
  Walks,    // a character walks to the waypoint
  WalksIn,  // a character walks to the waypoint, and is created first if it doesn't exist
  Appears,  // a character appears at the waypoint, or moves there visibly if the player would see it appear
  Slides,   // a character is moved smoothly to the waypoint, also where it can't walk
  Sits,
  Rises,  // a character stands up, and then goes to the waypoint if the script names one
  Leaves,
  LooksAtThing,
  LooksAtCamera,
  MovesCamera,
  OffersDesigns,  // the player chooses the design of an object
  ChangesDesign,  // the design of an object changes
  Shows           // something else happens that players watch or have to answer, such as a screen
};

using PlayedFunction = Engine::Routine (*)(MethodCall call);
using ImmediateFunction = void (*)(const MethodCall& call);
using CallCondition = bool (*)(const MethodCall& call);

// A method that scripts can call, such as "Shake" in the group "Camera".
struct MethodDescriptor {
  std::string Name, MethodId, Description;
  // Runs the method with its animations and waiting times. If this is null, ImmediateFunction is called
  // instead.
  PlayedFunction Function = nullptr;
  // Applies the same result at once, without animations and waiting times, for example when a task is
  // completed without playing its script. If this is null, the method does nothing in such a case.
  Museum::ImmediateFunction ImmediateFunction = nullptr;
  std::vector<ArgumentDescriptor> Arguments;
  std::optional<MethodEffect> Effect;  // if not set, the Effect of the method's group is used
  float Seconds = 0;                   // how long players usually wait for the method
  bool Deprecated = false;
  bool ManualTimeout = false;  // the function itself handles the timeout of the call
  // Chooses the function that is called while the player skips the script: ImmediateFunction if the result is
  // true, and otherwise Function. If AllowSkipThrough is null, Function is called.
  CallCondition AllowSkipThrough = nullptr;
  bool AllowSkipUI = true;
};

inline bool Always(const MethodCall& /*skippedCall*/) {
  return true;
}

// A group of script methods, such as "Camera". Scripts call its methods with this name, for example
// "Camera.Shake". This class only contains a list of the methods, so it can also be used without a running
// museum.
class ScriptableMethodScope {
 public:
  const std::string Scope, ScopeDescription;
  const std::vector<MethodDescriptor> Methods;
  const MethodEffect Effect = MethodEffect::Nothing;  // for methods whose own Effect is not set

  // Plays the called method, such as a walk, and waits until it ends. If the call has a timeout, waits for
  // exactly this time instead, and the method continues in the background. A method with ManualTimeout
  // handles the timeout itself.
  Engine::Routine Invoke(MethodCall call) const;
  // Applies the result of the called method at once, without playing it. For example, a character who would
  // walk is placed at the destination. An exception is reported to the log.
  void InvokeImmediate(const MethodCall& call) const;
  Engine::Routine InvokeDirect(std::string methodId,
                               const std::map<std::string, std::string>& argumentsByName) const;

  bool AllowSkipThrough(const MethodCall& callInSkippedScript) const;
  bool AllowSkipUI(const MethodCall& callToPlay) const;

  const MethodDescriptor* FindMethod(std::string_view methodId) const;
  const MethodDescriptor* FindMethod(const MethodCall& call) const { return FindMethod(call.EngineId); }
  MethodEffect FindEffectType(std::string_view methodId) const;
};

using ScriptMethodGroups = std::span<const ScriptableMethodScope* const>;
const ScriptableMethodScope* FindMethodGroup(ScriptMethodGroups groups, std::string_view groupName);

// Returns nullopt if the RenoDatabase contains no definition (ActionMetadata) of the called method.
std::optional<MethodCall> ParseActionCall(const ActionCallDefinition& actionCall,
                                          std::weak_ptr<SequenceRunner> runner = {});
// Returns the method calls among the items of a script.
std::vector<MethodCall> MethodCallsIn(std::span<const SequenceItemId> scriptItems);

}  // namespace Vantorel::Museum
