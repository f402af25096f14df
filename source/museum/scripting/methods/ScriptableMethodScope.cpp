/*
 * Finds the method that a script call names and runs it, either played over time or applied at
 * once. A call record becomes a MethodCall through ParseActionCall or MethodCallsIn, its group is
 * found with FindMethodGroup, and Invoke or InvokeImmediate then looks up the method by its
 * EngineId. The functions that build argument descriptors only supply the descriptions in the
 * method lists and play no part in a call.
 */
#include "museum/scripting/methods/ScriptableMethodScope.h"

#include "engine/base/Utf8.h"
#include "museum/data/content/RenoDatabase.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

// Like the two methods below, this returns a changed copy, so the calls can be chained on a
// temporary descriptor and the original stays the same.
ArgumentDescriptor ArgumentDescriptor::WithDefault(std::string value) const {
  ArgumentDescriptor changed = *this;
  changed.DefaultValue = std::move(value);
  return changed;
}

ArgumentDescriptor ArgumentDescriptor::DependingOn(std::string otherArgumentId) const {
  ArgumentDescriptor changed = *this;
  changed.ArgDependency = std::move(otherArgumentId);
  return changed;
}

ArgumentDescriptor ArgumentDescriptor::WithRange(float min, float max) const {
  ArgumentDescriptor changed = *this;
  changed.MinValue = min;
  changed.MaxValue = max;
  changed.HasRange = true;
  return changed;
}

ArgumentDescriptor Required(std::string engineId, std::string name, std::string type,
                            std::string description) {
  // The parameters start with the id, but the struct starts with Name, so the first two change
  // places here.
  return {std::move(name), std::move(engineId), std::move(type), std::move(description)};
}

ArgumentDescriptor Optional(std::string engineId, std::string name, std::string type,
                            std::string defaultValue, std::string description) {
  ArgumentDescriptor argument =
      Required(std::move(engineId), std::move(name), std::move(type), std::move(description));
  argument.Optional = true;
  return argument.WithDefault(std::move(defaultValue));
}

ArgumentDescriptor ArgumentNamedLikeType(const std::string& typeName, std::string description) {
  return Required(ToLower(typeName), typeName, typeName, std::move(description));
}

std::vector<ArgumentDescriptor> OptionalCharacterArguments(const std::string& descriptionOfEach) {
  std::vector<ArgumentDescriptor> arguments;
  for (int n = 1; n <= MethodCall::kMaxNumberedCharacters; ++n) {
    // These ids must stay the same as those that MethodCall::GetCharacterArguments reads. Both
    // loops use kMaxNumberedCharacters, so the limit changes in one place.
    arguments.push_back(Optional(fmt::format("character{}", n), fmt::format("Character {}", n), "Character",
                                 "", descriptionOfEach));
  }
  return arguments;
}

const MethodDescriptor* ScriptableMethodScope::FindMethod(std::string_view methodId) const {
  const auto method = std::ranges::find(Methods, methodId, &MethodDescriptor::MethodId);
  // The pointer refers to an element of Methods, so it is valid only as long as this group exists.
  return method == Methods.end() ? nullptr : &*method;
}

MethodEffect ScriptableMethodScope::FindEffectType(std::string_view methodId) const {
  const MethodDescriptor* method = FindMethod(methodId);
  // An unknown method gives Nothing, even if the group has another Effect. The group's value is
  // used only for a known method that sets none.
  return method ? method->Effect.value_or(Effect) : MethodEffect::Nothing;
}

namespace {

// Returns how long a script waits for the call, or nullopt if it waits until the method has ended.
std::optional<float> FixedWaitSeconds(const MethodCall& call, const MethodDescriptor& method) {
  // A timeout of 0 also counts as fixed: the script then goes on without waiting for the method to
  // end. With ManualTimeout the result is nullopt, so Invoke waits for the function, which applies
  // the timeout itself.
  const bool isWaitFixed = call.ActionCall.HasTimeout && !method.ManualTimeout;
  return isWaitFixed ? std::optional(call.ActionCall.Timeout) : std::nullopt;
}

}  // namespace

// The call is taken by value because a coroutine can outlive the caller's variables. With a
// reference, the arguments could be gone when the routine resumes.
Routine ScriptableMethodScope::Invoke(MethodCall call) const {
  const MethodDescriptor* method = FindMethod(call);
  if (!method) co_return;
  const bool hasOnlyImmediateFunction = !method->Function;
  const std::optional<float> fixedWaitSeconds = FixedWaitSeconds(call, *method);
  const bool waitsUntilMethodEnds = !fixedWaitSeconds;
  if (hasOnlyImmediateFunction) {
    InvokeImmediate(call);
  } else if (waitsUntilMethodEnds) {
    co_await method->Function(call);
  } else {
    // The function takes its own copy of the call, so it can go on after Invoke has ended.
    CoroutineDirector::StartCoroutine(method->Function(call));
  }
  // This also applies to a method that has only an immediate function: with a timeout of 1.5, its
  // result is applied first and the script then waits 1.5 seconds.
  if (fixedWaitSeconds) co_await Seconds{*fixedWaitSeconds};
}

void ScriptableMethodScope::InvokeImmediate(const MethodCall& call) const {
  const MethodDescriptor* method = FindMethod(call);
  try {
    // An unknown method, or one without an immediate function, is passed over silently. An
    // exception from the function ends here, so a caller that applies several calls can continue
    // with the next.
    if (method && method->ImmediateFunction) method->ImmediateFunction(call);
  } catch (...) {
    ReportCaughtException(call.ToString() + " failed");
  }
}

Routine ScriptableMethodScope::InvokeDirect(std::string methodId,
                                            const std::map<std::string, std::string>& argumentsByName) const {
  // This is an ordinary function and not a coroutine, so the map is copied before it returns and
  // the caller may pass a temporary one.
  MethodCall call(argumentsByName);
  call.EngineScope = Scope;
  call.EngineId = std::move(methodId);
  return Invoke(std::move(call));
}

bool ScriptableMethodScope::AllowSkipThrough(const MethodCall& call) const {
  const MethodDescriptor* method = FindMethod(call);
  return method && method->AllowSkipThrough && method->AllowSkipThrough(call);
}

bool ScriptableMethodScope::AllowSkipUI(const MethodCall& call) const {
  const MethodDescriptor* method = FindMethod(call);
  // An unknown method gives false, although the default in MethodDescriptor is true.
  return method && method->AllowSkipUI;
}

const ScriptableMethodScope* FindMethodGroup(ScriptMethodGroups groups, std::string_view groupName) {
  // The projection reads Scope through each pointer, so the span must not contain null.
  const auto group = std::ranges::find(groups, groupName, &ScriptableMethodScope::Scope);
  return group == groups.end() ? nullptr : *group;
}

std::optional<MethodCall> ParseActionCall(const ActionCallDefinition& actionCall,
                                          std::weak_ptr<SequenceRunner> runner) {
  const auto* action = RenoDatabase::ActionMetadata(
      actionCall.ActionId, "Referenced from the attached ActionCall (see data)", actionCall);
  if (!action) return std::nullopt;
  return MethodCall(actionCall, *action, std::move(runner));
}

// Leaves out calls whose records are missing. They are reported when the script is played.
std::vector<MethodCall> MethodCallsIn(std::span<const SequenceItemId> items) {
  std::vector<MethodCall> calls;
  for (const SequenceItemId& item : items) {
    // Each lookup runs only if the one before it succeeded. The calls keep the order of the items,
    // and their Runner is empty because no script is playing.
    const auto* call =
        item.Type == SequenceItemId::kActionCall ? RenoDatabase::ActionCallDefinition(item.Id) : nullptr;
    const auto* action = call ? RenoDatabase::ActionMetadata(call->ActionId) : nullptr;
    if (action) calls.emplace_back(*call, *action);
  }
  return calls;
}

}  // namespace Vantorel::Museum
