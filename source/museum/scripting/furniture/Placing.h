#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/content/WorldRecords.h"

// Functions with which scripts change the look of objects.
namespace Vantorel::Museum::Placing {

constexpr float kSecondsBetweenObjects = 0.15f;

// Returns the PlacementIndex of the look (appearance) that an object should get, or nullopt to leave the
// object unchanged.
using LookSelector = std::function<std::optional<int>(const ObjectDefinition&)>;

Engine::Routine SetObjectPlacementIndex(ObjectId objectId, int newPlacementIndex,
                                        bool skipTransition = false);
void SetObjectPlacementIndexImmediate(ObjectId objectId, int newPlacementIndex);

using SecondsUntilFinished = double;

// Starts to change the looks of the objects one after another. The returned time is approximate.
SecondsUntilFinished ChangeObjectLooksOneByOne(const std::vector<ObjectDefinition>& objects,
                                               const LookSelector& selectLookIndex,
                                               float secondsBetweenObjects);
void ChangeObjectLooksAtOnce(const std::vector<ObjectDefinition>& objects,
                             const LookSelector& selectLookIndex);

// Returns the group's objects in the group's order. An object that is missing in the content is left out and
// logged together with the description.
std::vector<ObjectDefinition> MembersOf(const ObjectGroupDefinition& group,
                                        std::string_view description = "Referenced from group (see data)");

// Returns the name that dialogs show for a look of furniture.
const std::string& DisplayName(const PlacementDefinition& look, const ModelDefinition& model);
// In a dialog, objects that change together are shown as a single picture of one of them. Returns this
// object, or null if all of the objects are invisible at present.
const ObjectDefinition* GetViewObjectDefinition(const std::vector<ObjectDefinition>& objectsShownAsOne);
// Returns the look that the dialog's picture shows if the player chooses this index for all of the objects.
const PlacementDefinition* GetVisualPlacement(const std::vector<ObjectDefinition>& objectsShownAsOne,
                                              int lookIndex);

}  // namespace Vantorel::Museum::Placing
