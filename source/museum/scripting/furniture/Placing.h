#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/content/WorldRecords.h"

// Functions with which scripts change the design of objects.
namespace Vantorel::Museum::Placing {

constexpr float kSecondsBetweenObjects = 0.15f;

// Returns the PlacementIndex of the design that an object should get, or nullopt to leave the object
// unchanged.
using DesignSelector = std::function<std::optional<int>(const ObjectDefinition&)>;

Engine::Routine SetObjectPlacementIndex(ObjectId objectId, int newPlacementIndex,
                                        bool skipTransition = false);
void SetObjectPlacementIndexImmediate(ObjectId objectId, int newPlacementIndex);

using SecondsUntilFinished = double;

// Starts to change the designs of the objects one after another. The returned time is approximate.
SecondsUntilFinished ChangeObjectDesignsOneByOne(const std::vector<ObjectDefinition>& objects,
                                                 const DesignSelector& selectDesignIndex,
                                                 float secondsBetweenObjects);
void ChangeObjectDesignsAtOnce(const std::vector<ObjectDefinition>& objects,
                               const DesignSelector& selectDesignIndex);

// Returns the group's objects in the group's order. An object that is missing in the content is left out and
// logged together with the description.
std::vector<ObjectDefinition> MembersOf(const ObjectGroupDefinition& group,
                                        std::string_view description = "Referenced from group (see data)");

// Returns the name that dialogs show for a design of furniture.
const std::string& DisplayName(const PlacementDefinition& design, const ModelDefinition& model);
// In a dialog, objects that change together are shown as a single picture of one of them. Returns this
// object, or null if all of the objects are invisible at present.
const ObjectDefinition* GetViewObjectDefinition(const std::vector<ObjectDefinition>& objectsShownAsOne);
// Returns the design with this index. Each object has its own list of designs. If several objects change
// together, the function uses the list of an object that is visible with this design, if there is one.
const PlacementDefinition* GetVisualPlacement(const std::vector<ObjectDefinition>& objectsShownAsOne,
                                              int designIndex);

}  // namespace Vantorel::Museum::Placing
