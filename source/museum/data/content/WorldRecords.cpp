#include "museum/data/content/WorldRecords.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using Engine::Vec3;

namespace {

Vec3 OriginOf(const WaypointDefinition& waypoint) {
  const auto* parent =
      waypoint.ParentObjectId ? RenoDatabase::ObjectDefinition(waypoint.ParentObjectId) : nullptr;
  return parent ? parent->Position : Xyz();
}

}  // namespace

bool ModelGroupDefinition::IsUnlocked() const {
  return Progression::IsPremiumModelGroupUnlocked(GroupId);
}

void ModelGroupDefinition::Unlock() const {
  Progression::SetPremiumModelGroupUnlocked(GroupId);
}

Vec3 WaypointDefinition::GlobalPosition() const {
  return Position + OriginOf(*this);
}

void WaypointDefinition::SetGlobalPosition(Vec3 position) {
  Position = position - OriginOf(*this);
}

bool ObjectDefinition::IsEngineObject() const {
  return !Zelbrook::Utils::Parsing::IsBlank(EngineId);
}

const PlacementDefinition* ObjectDefinition::PlacementAt(int index) const {
  return index >= 0 && index < std::ssize(Placements) ? &Placements[index] : nullptr;
}

const PlacementDefinition* ObjectDefinition::TryGetPlacementById(int placementId) const {
  const auto found = std::ranges::find(Placements, placementId, &PlacementDefinition::PlacementId);
  return found == Placements.end() ? nullptr : &*found;
}

int ObjectDefinition::GetPlacementIndexFromPlacementId(int placementId) const {
  const PlacementDefinition* found = placementId == -1 ? nullptr : TryGetPlacementById(placementId);
  return found ? static_cast<int>(found - Placements.data()) : -1;
}

int ObjectDefinition::GetClampedIndex(int index) const {
  return index < 0 ? 0 : std::min(index, static_cast<int>(Placements.size()) - 1);
}

void ObjectDefinition::UpdatePlacementIndices() {
  for (int index = 0; PlacementDefinition & placement : Placements) placement.PlacementIndex = index++;
}

const ObjectGroupDefinition* ObjectDefinition::UpgradeGroup() const {
  const PlacementDefinition* shown = PlacementAt(CurrentPlacementIndex);
  if (!shown || !shown->Selectable) return nullptr;
  for (const auto& [id, group] : RenoDatabase::Rows<ObjectGroupDefinition>()) {
    if (group.IsUpgradeGroup && std::ranges::count(group.ObjectIds, ObjectId) > 0) return &group;
  }
  return nullptr;
}

std::vector<WaypointDefinition> ObjectDefinition::GetUnsetWaypoints() const {
  return RenoDatabase::GetWaypointsByParentObjectId(ObjectId);
}

}  // namespace Vantorel::Museum
