/*
 * Turns the floors and walls of a building's rooms into the ground that the world's Navigation
 * uses. At start, the loader looks for the building among the parents of its node, adds the meshes
 * and blocks of each room to one GroundPlan, and builds the Ground when the plan is complete. If
 * Navigation already has ground, nothing is computed.
 */
#include "museum/world/rooms/NavMeshLoader.h"

#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "museum/world/rooms/GroundBlock.h"
#include "museum/world/rooms/MuseumBuildingManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

void AddParts(GroundPlan& plan, void (GroundPlan::*add)(const MeshShape&, const Mat4&),
              const StructuralParts& parts) {
  for (const auto& part : parts) {
    // The rebuild comes first, so that the plan gets the current mesh of the part and not an
    // outdated one.
    part->RebuildIfChanged();
    const MeshRenderer& renderer = part->Renderer();
    if (renderer.mesh) (plan.*add)(renderer.mesh->Shape(), renderer.Self().ToWorld());
  }
}

void AddBlocks(GroundPlan& plan, const RoomDefinition& room) {
  std::vector<GroundBlock*> blocks;
  room.Self().GetAllInChildren(blocks);
  for (const GroundBlock* block : blocks) {
    // A block counts as a cube that its node's matrix places and scales, whatever mesh it shows.
    const auto add = block->IsWall ? &GroundPlan::AddWall : &GroundPlan::AddFloor;
    (plan.*add)(MeshShape::Cube(), block->Self().ToWorld());
  }
}

}  // namespace

void NavMeshLoader::OnStart() {
  auto& navigation = World::Current().Get<Navigation>();
  if (navigation.HasGround()) return;
  ReportInformation("Starting navmesh loader in {}", Self().Path());
  const auto* building = Self().GetInParents<MuseumBuildingManager>();
  if (!building)
    return ReportError("{}: there is no MuseumBuildingManager to compute the ground from", Self().Path());
  navigation.SetGround(ComputeWalkableGround(*building));
}

Ground NavMeshLoader::ComputeWalkableGround(const MuseumBuildingManager& building) {
  GroundPlan plan;
  for (const auto& room : building.Rooms) {
    AddParts(plan, &GroundPlan::AddFloor, room->FloorParts());
    AddParts(plan, &GroundPlan::AddWall, room->WallParts());
    AddBlocks(plan, *room);
  }
  return Ground(plan);
}

}  // namespace Vantorel::Museum
