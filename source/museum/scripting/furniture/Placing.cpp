/*
 * Changes the designs of objects through the furnisher, either animated and one after another or
 * all at once, and determines which object or design stands for several objects in a dialog. For
 * changes to a list, the caller passes a selector that picks the design of each object.
 * FindRepresentative serves both dialog functions: GetViewObjectDefinition asks it about the
 * current designs, and GetVisualPlacement about one design number.
 */
#include "museum/scripting/furniture/Placing.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Placing {

using namespace Engine;
using ScriptContext::Executor;

namespace {

// A design with this model counts as invisible in FindRepresentative.
constexpr ModelId EMPTY_MODEL_ID = 157;
constexpr double kSecondsOfAChange = 1;

Routine SetObjectPlacementIndexInSeconds(double seconds, ObjectId objectId, int index) {
  co_await Seconds{seconds};
  co_await SetObjectPlacementIndex(objectId, index);
}

// Returns the first object that is visible with the design number `index`, or with its current design if
// `index` is nullopt. Objects that the furnisher lists as preferred come before others. Returns null if none
// of the objects is visible.
const ObjectDefinition* FindRepresentative(const std::vector<ObjectDefinition>& objects,
                                           std::optional<int> index) {
  const auto& preferred = Executor().Furnisher->UpgradableObjectGroupVisualObjectIds;
  const ObjectDefinition* first = nullptr;
  for (const ObjectDefinition& object : objects) {
    const PlacementDefinition* design =
        object.TryGetPlacementByIndex(index.value_or(object.CurrentPlacementIndex));
    if (!design || design->ModelId == EMPTY_MODEL_ID) continue;
    if (std::ranges::find(preferred, object.ObjectId) != preferred.end()) return &object;
    // The search goes on after the first visible object, because a preferred one may still follow.
    if (!first) first = &object;
  }
  return first;
}

}  // namespace

Routine SetObjectPlacementIndex(ObjectId objectId, int index, bool skipTransition) {
  // This function is not a coroutine itself, so SetPlacement is called immediately and not only
  // when the returned routine is awaited.
  return Executor()
      .Furnisher
      ->SetPlacement(objectId, index, skipTransition ? DesignChange::kAtOnce : DesignChange::kAnimated)
      .AwaitFinish();
}

void SetObjectPlacementIndexImmediate(ObjectId objectId, int index) {
  Executor().Furnisher->SetPlacement(objectId, index, DesignChange::kAtOnce);
}

SecondsUntilFinished ChangeObjectDesignsOneByOne(const std::vector<ObjectDefinition>& objects,
                                                 const DesignSelector& selectDesignIndex,
                                                 float secondsBetweenObjects) {
  double start = 0;
  for (const ObjectDefinition& object : objects) {
    if (const auto index = selectDesignIndex(object))
      Zelbrook::Utils::CoroutineDirector::StartCoroutine(
          SetObjectPlacementIndexInSeconds(start, object.ObjectId, *index));
    // Objects that stay unchanged use up their time too. With 0.15 s between objects, the third
    // one starts after 0.3 s even if the second is skipped.
    start += secondsBetweenObjects;
  }
  // No object follows the last one, so its delay is subtracted again. Three objects with 0.15 s
  // between them give 0.45 - 0.15 + 1 = 1.3 s.
  return start - secondsBetweenObjects + kSecondsOfAChange;
}

void ChangeObjectDesignsAtOnce(const std::vector<ObjectDefinition>& objects,
                               const DesignSelector& selectDesignIndex) {
  for (const ObjectDefinition& object : objects) {
    if (const auto index = selectDesignIndex(object))
      SetObjectPlacementIndexImmediate(object.ObjectId, *index);
  }
}

std::vector<ObjectDefinition> MembersOf(const ObjectGroupDefinition& group, std::string_view description) {
  std::vector<ObjectDefinition> members;
  for (const ObjectId id : group.ObjectIds) {
    if (const auto* object = RenoDatabase::ObjectDefinition(id, description, group))
      members.push_back(*object);
  }
  return members;
}

const std::string& DisplayName(const PlacementDefinition& design, const ModelDefinition& model) {
  // The result refers to a string inside one of the arguments, so it must not be used after that
  // argument is gone.
  return Zelbrook::Utils::Parsing::IsBlank(design.Name) ? model.Name : design.Name;
}

const ObjectDefinition* GetViewObjectDefinition(const std::vector<ObjectDefinition>& objects) {
  // The result points into the caller's vector and is valid only as long as its elements stay in
  // place.
  return FindRepresentative(objects, std::nullopt);
}

const PlacementDefinition* GetVisualPlacement(const std::vector<ObjectDefinition>& objects, int index) {
  if (objects.empty()) return nullptr;
  const ObjectDefinition* representative = FindRepresentative(objects, index);
  // If the design hides all the objects, the design of the first object is returned. The result is
  // null if that object has no design with this index.
  return (representative ? *representative : objects.front()).TryGetPlacementByIndex(index);
}

}  // namespace Vantorel::Museum::Placing
