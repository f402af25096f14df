#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/content/WorldRecords.h"

// How scripts give objects another look.
namespace Vantorel::Museum::Placing {

constexpr float kSecondsBetweenObjects = 0.15f;

// The look that an object is to get, by its index; none leaves it as it is.
using Target = std::function<std::optional<int>(const ObjectDefinition&)>;

Engine::Routine SetObjectPlacementIndex(ObjectId objectId, int index, bool skipTransition = false);
void SetObjectPlacementIndexImmediate(ObjectId objectId, int index);

// Changes one after the other, each by itself. Gives the seconds until the last one is about done.
double StartOneByOne(const std::vector<ObjectDefinition>& objects, const Target& target, float delay);
void SetAllAtOnce(const std::vector<ObjectDefinition>& objects, const Target& target);

// Those that the content has, in the group's order. A miss is logged with the description.
std::vector<ObjectDefinition> MembersOf(const ObjectGroupDefinition& group,
                                        std::string_view description = "Referenced from group (see data)");

// What a dialog calls the look.
const std::string& NameOf(const PlacementDefinition& look, const ModelDefinition& model);
// Of objects that change together, the one that stands for all in a dialog; none when all are empty.
const ObjectDefinition* GetViewObjectDefinition(const std::vector<ObjectDefinition>& objects);
// The same for one of their looks.
const PlacementDefinition* GetVisualPlacement(const std::vector<ObjectDefinition>& objects, int index);

}  // namespace Vantorel::Museum::Placing
