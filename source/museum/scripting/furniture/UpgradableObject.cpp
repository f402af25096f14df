/*
 * Finds what the player can change along a ray and prepares it for the dialog that asks which
 * object is meant. FindAlong collects the objects that are selectable at present and reduces each
 * upgrade group to the member that was hit first. MakeDialogEntries turns such a list into dialog
 * entries, and each entry carries its position in that list, so the caller must keep the list
 * unchanged until the answer arrives. Objects then looks up the data of the chosen object or of
 * its whole group.
 */
#include "museum/scripting/furniture/UpgradableObject.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/scripting/furniture/Placing.h"
#include "museum/world/rooms/MuseumBuildingManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Returns an empty string if the object is in order. Each problem ends with a line break, so the
// texts of several members can simply be joined.
std::string ProblemOf(ObjectId objectId) {
  const auto* object = RenoDatabase::ObjectDefinition(objectId);
  if (!object) return fmt::format("Could not find object definition for {}\n", objectId);
  const int index = object->CurrentPlacementIndex;
  const PlacementDefinition* design = object->TryGetPlacementByIndex(index);
  if (!design)
    return fmt::format("Object {} ({}) has invalid placement index {}\n", object->Name, objectId, index);
  if (design->Selectable) return "";
  return fmt::format("Object {} ({})'s current placement {} is not selectable\n", object->Name, objectId,
                     index);
}

UpgradableObject GetUpgradableValues(const ObjectDefinition& object) {
  const ObjectGroupDefinition* group = RenoDatabase::FindUpgradeGroupOf(object);
  if (!group) return {object.ObjectId};
  std::string problems;
  for (const ObjectId id : group->ObjectIds) problems += ProblemOf(id);
  // Problems are only reported. The group is still used, even if some of its members are missing
  // or can't be selected.
  if (!problems.empty())
    ReportInformation("Invalid object group:  {} ({})\n{}", group->Name, group->ObjectGroupId, problems);
  return {object.ObjectId, group->ObjectGroupId};
}

// Objects of the same upgrade group change together, so the list contains only one of them.
void AddUnlessDuplicate(const UpgradableObject& candidate, std::vector<UpgradableObject>& found) {
  const auto isSameGroupOrObject = [&](const UpgradableObject& other) {
    // The entry that is already in the list decides what is compared. If it has a group, a
    // candidate without a group never matches, because an empty optional differs from every value.
    return other.groupId ? other.groupId == candidate.groupId : other.objectId == candidate.objectId;
  };
  if (std::ranges::none_of(found, isSameGroupOrObject)) found.push_back(candidate);
}

std::vector<UpgradableObject> WithoutDuplicates(const std::vector<const ObjectDefinition*>& objects) {
  std::vector<UpgradableObject> found;
  for (const ObjectDefinition* object : objects) AddUnlessDuplicate(GetUpgradableValues(*object), found);
  return found;
}

std::vector<ObjectId> WallsAndFloorsAlong(const Ray& ray, MuseumBuildingManager& building, LayerMask layers) {
  const auto& mapping = RenoDatabase::EngineObjectsIdMapping();
  std::vector<ObjectId> ids;
  for (const auto* part : building.TryGetStructuralPartsWithRay(ray, layers)) {
    // Parts that don't belong to any object in the content are skipped.
    if (const auto mapped = mapping.find(part->NamespacedEngineId()); mapped != mapping.end())
      ids.push_back(mapped->second);
  }
  return ids;
}

ObjectId GetValidObjectId(const UpgradableObject& upgradable) {
  if (!upgradable.groupId) return upgradable.objectId;
  const std::vector<ObjectDefinition> members =
      upgradable.Objects("Trying to get a valid object id of a group");
  // The touched member may be invisible, so the dialog shows a visible member if there is one.
  // Otherwise the first member is used, or the touched object if the group has no members.
  if (const ObjectDefinition* view = Placing::GetViewObjectDefinition(members)) return view->ObjectId;
  ReportWarning("Could not find a valid object id for group {} - returning empty object id",
                *upgradable.groupId);
  return members.empty() ? upgradable.objectId : members.front().ObjectId;
}

std::optional<UpgradeChoice> MakeEntry(const UpgradableObject& upgradable, int candidateIndex) {
  // The object and its current design are used without a check. The candidates must therefore come
  // from FindAlong, which accepts only objects that have both.
  const ObjectDefinition& touched = *RenoDatabase::ObjectDefinition(upgradable.objectId);
  const PlacementDefinition& design = *touched.TryGetPlacementByIndex(touched.CurrentPlacementIndex);
  const auto* model = RenoDatabase::ModelDefinition(
      design.ModelId, "Referenced from placement (see data) when trying to upgrade an object group", design);
  if (!model) return std::nullopt;
  return UpgradeChoice{.PlacementIndex = candidateIndex,
                       .Name = Placing::DisplayName(design, *model),
                       .ObjectId = GetValidObjectId(upgradable)};
}

}  // namespace

bool UpgradableObject::IsDefinitionSelectable(const ObjectDefinition& object,
                                              MuseumBuildingManager& building) {
  const RoomDefinition* room = building.GetRoomById(object.RoomId);
  const PlacementDefinition* design = object.TryGetPlacementByIndex(object.CurrentPlacementIndex);
  // Only the current design counts, so an object can become selectable or stop being so when its
  // design changes.
  return room && room->Unlocked && design && design->Selectable;
}

std::vector<UpgradableObject> UpgradableObject::FindAlong(const Ray& ray, MuseumBuildingManager& building) {
  const LayerMask furnitureLayers = building.FurnitureLayers;
  std::vector<const ObjectDefinition*> objects;
  const auto addIfSelectable = [&](ObjectId objectId) {
    const auto* object = RenoDatabase::ObjectDefinition(objectId);
    if (object && IsDefinitionSelectable(*object, building)) objects.push_back(object);
  };
  for (const auto* furniture : building.TryGetObjectsWithRay(ray, furnitureLayers))
    addIfSelectable(furniture->ObjectDefinitionId());
  // This counts objects before duplicates are removed. Three chairs of one group are enough to
  // leave out walls and floors, although the result then has a single element.
  const bool hasEnoughFurniture = objects.size() >= kMaxChoicesInDialog;
  if (!hasEnoughFurniture)
    std::ranges::for_each(WallsAndFloorsAlong(ray, building, ~furnitureLayers), addIfSelectable);
  return WithoutDuplicates(objects);
}

// If there are more candidates than the dialog can show, selects some of them at random. Each candidate has
// the same probability, and their order is kept.
std::vector<UpgradeChoice> UpgradableObject::MakeDialogEntries(
    const std::vector<UpgradableObject>& candidates, Random& random) {
  std::vector<UpgradeChoice> entries;
  for (size_t k = 0, picked = 0; k < candidates.size() && picked < kMaxChoicesInDialog; ++k) {
    const auto candidatesLeft = static_cast<float>(candidates.size() - k),
               entriesLeft = static_cast<float>(kMaxChoicesInDialog - picked);
    // With five candidates for three entries, the first is picked if Fraction() is below 3/5. The
    // limit for the second is 2/4 if the first was picked, and 3/4 if not. As soon as there are no
    // more candidates than free entries, each one is picked, provided that Fraction() stays below
    // 1.
    const bool isPicked = random.Fraction() * candidatesLeft < entriesLeft;
    if (!isPicked) continue;
    // A picked candidate counts even if MakeEntry finds no model for it. The dialog then has fewer
    // entries, and no other candidate takes the place.
    ++picked;
    if (const auto entry = MakeEntry(candidates[k], static_cast<int>(k))) entries.push_back(*entry);
  }
  return entries;
}

std::vector<ObjectDefinition> UpgradableObject::Objects(std::string_view description) const {
  // A single object is treated as a group of one, so MembersOf handles both cases. This is also
  // the fallback if the group is not found in the database.
  const ObjectGroupDefinition alone{.ObjectIds = {objectId}};
  const auto* group = groupId ? RenoDatabase::ObjectGroupDefinition(*groupId, description) : nullptr;
  return Placing::MembersOf(group ? *group : alone, description);
}

}  // namespace Vantorel::Museum
