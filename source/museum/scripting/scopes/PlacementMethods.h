#pragma once

#include "museum/scripting/furniture/PlacementChoice.h"
#include "museum/scripting/methods/ScriptableMethodScope.h"

// Functions that the scopes "Object" and "ObjectGroup" share, for methods that change the look of objects.
namespace Vantorel::Museum::PlacementMethods {

// Returns the index of the look that the object should get, or nullopt to keep the present one.
using IndexSelector = std::optional<int> (*)(const MethodCall& call, const ObjectDefinition& object);

std::optional<int> NextFurnitureLookIndex(const MethodCall& call, const ObjectDefinition& object);
std::optional<int> FurnitureLookIndexFromCall(const MethodCall& call, const ObjectDefinition& object);
std::optional<int> FurnitureLookIndexAfterChange(const MethodCall& call, const ObjectDefinition& object);

// Returns the choice to offer to the player, with the options from the call's arguments.
PlacementChoice MakeChoice(const MethodCall& call, std::vector<ObjectDefinition> objects,
                           std::optional<ObjectGroupId> groupId);
// Returns the table row of the method ShowPlacementChoices. The name and the description of its argument
// "transitionAfterUpgrades" differ between the two scopes.
MethodDescriptor ChoiceMethod(ArgumentDescriptor subject, std::string transitionName,
                              std::string transitionDescription, Engine::Routine (*function)(MethodCall),
                              void (*immediate)(const MethodCall&));

}  // namespace Vantorel::Museum::PlacementMethods
