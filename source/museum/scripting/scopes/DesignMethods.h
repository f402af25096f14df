#pragma once

#include "museum/scripting/furniture/DesignChoice.h"
#include "museum/scripting/methods/ScriptableMethodScope.h"

// Functions for script methods that change the design of objects. The methods in the groups "Object" and
// "ObjectGroup" share them.
namespace Vantorel::Museum::DesignMethods {

// Returns the index of the design that the object should get, or nullopt to keep the present one.
using IndexSelector = std::optional<int> (*)(const MethodCall& call, const ObjectDefinition& object);

std::optional<int> NextDesignIndex(const MethodCall& unusedCall, const ObjectDefinition& object);
std::optional<int> DesignIndexFromScriptCall(const MethodCall& callWithIndex, const ObjectDefinition& object);
std::optional<int> DesignIndexChangedByScriptCall(const MethodCall& callWithChange,
                                                  const ObjectDefinition& object);

// Creates a DesignChoice for a script call. The call's arguments contain the settings of the choice, for
// example how the camera moves.
DesignChoice MakeChoice(const MethodCall& call, std::vector<ObjectDefinition> objects,
                        std::optional<ObjectGroupId> groupId);
// Returns the description of the script method ShowPlacementChoices, which lets the player choose a design.
// The groups "Object" and "ObjectGroup" both have this method. Its functions and some of its texts are
// different in the two groups, so they are parameters. `transitionName` and `transitionDescription` explain
// the method's argument "transitionAfterUpgrades" to the authors of scripts.
MethodDescriptor ChoiceMethod(ArgumentDescriptor subject, std::string transitionName,
                              std::string transitionDescription, PlayedFunction playedFunction,
                              ImmediateFunction immediateFunction);

}  // namespace Vantorel::Museum::DesignMethods
