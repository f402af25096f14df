#pragma once

#include "museum/scripting/furniture/PlacementChoice.h"
#include "museum/scripting/methods/ScriptableMethodScope.h"

// What the scopes for one object and for a group have in common.
namespace Vantorel::Museum::PlacementMethods {

// The look that a call wants for an object.
using TargetOf = std::optional<int> (*)(const MethodCall& call, const ObjectDefinition& object);

std::optional<int> Next(const MethodCall& call, const ObjectDefinition& object);
std::optional<int> ByIndex(const MethodCall& call, const ObjectDefinition& object);
std::optional<int> ByChange(const MethodCall& call, const ObjectDefinition& object);

// With the call's wishes for camera and characters.
PlacementChoice ChoiceOf(const MethodCall& call, std::vector<ObjectDefinition> objects,
                         std::optional<ObjectGroupId> groupId);
// The row of the table; the two scopes describe the same switch in words of their own.
MethodDescriptor ChoiceMethod(ArgumentDescriptor subject, std::string transitionName,
                              std::string transitionDescription, Engine::Routine (*function)(MethodCall),
                              void (*immediate)(const MethodCall&));

}  // namespace Vantorel::Museum::PlacementMethods
