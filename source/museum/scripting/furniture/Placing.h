#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/content/WorldRecords.h"

// Functions with which scripts change the look of objects.
namespace Vantorel::Museum::Placing {

constexpr float kSecondsBetweenObjects = 0.15f;

// Returns the placement index that an object should get, or nullopt to leave the object unchanged.
using Target = std::function<std::optional<int>(const ObjectDefinition&)>;

Engine::Routine SetObjectPlacementIndex(ObjectId objectId, int index, bool skipTransition = false);
void SetObjectPlacementIndexImmediate(ObjectId objectId, int index);

// Starts to change the objects one after another, with `delay` seconds between two of them. Returns the
// approximate time in seconds until the last change is finished.
double ChangeLooksOneByOne(const std::vector<ObjectDefinition>& objects, const Target& target, float delay);
void SetAllLooksAtOnce(const std::vector<ObjectDefinition>& objects, const Target& target);

// Returns the group's objects in the group's order. An object that is missing in the content is left out and
// logged together with the description.
std::vector<ObjectDefinition> MembersOf(const ObjectGroupDefinition& group,
                                        std::string_view description = "Referenced from group (see data)");

// Returns the name that dialogs show for a look.
const std::string& LookNameOrModelName(const PlacementDefinition& look, const ModelDefinition& model);
// Returns the object that represents all of them in a dialog, or null if none of them shows anything.
const ObjectDefinition* GetViewObjectDefinition(const std::vector<ObjectDefinition>& objects);
// Returns the placement with this index, from the object that represents all of them in a dialog.
const PlacementDefinition* GetVisualPlacement(const std::vector<ObjectDefinition>& objects, int index);

}  // namespace Vantorel::Museum::Placing
