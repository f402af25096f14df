#include "museum/data/content/WorldRecords.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

bool ModelGroupDefinition::IsUnlocked() const {
  return Progression::IsPremiumModelGroupUnlocked(GroupId);
}

void ModelGroupDefinition::Unlock() const {
  Progression::SetPremiumModelGroupUnlocked(GroupId);
}

Engine::Vec3 WaypointDefinition::GlobalPosition() const {
  return RenoDatabase::GlobalPosition(*this);
}

void WaypointDefinition::SetGlobalPosition(const Engine::Vec3& position) {
  Position = position - (GlobalPosition() - Position);
}

bool ObjectDefinition::IsEngineObject() const {
  return !Zelbrook::Utils::Parsing::IsBlank(EngineId);
}

const PlacementDefinition* ObjectDefinition::PlacementAt(int index) const {
  return index >= 0 && index < std::ssize(Placements) ? &Placements[index] : nullptr;
}

const PlacementDefinition* ObjectDefinition::TryGetPlacementById(PlacementId placementId) const {
  const auto found = std::ranges::find(Placements, placementId, &PlacementDefinition::PlacementId);
  return found == Placements.end() ? nullptr : &*found;
}

int ObjectDefinition::GetPlacementIndexFromPlacementId(PlacementId placementId) const {
  const PlacementDefinition* found = placementId == -1 ? nullptr : TryGetPlacementById(placementId);
  return found ? static_cast<int>(found - Placements.data()) : -1;
}

int ObjectDefinition::GetClampedIndex(int index) const {
  return index < 0 ? 0 : std::min(index, static_cast<int>(Placements.size()) - 1);
}

void ObjectDefinition::UpdatePlacementIndices() {
  for (int index = 0; PlacementDefinition & placement : Placements) placement.PlacementIndex = index++;
}

}  // namespace Vantorel::Museum
