/*
 * Finds the waypoints that can't be reached on foot from the entrance, separately for each look of
 * the furniture. FindBlockedWays sets up one Site, which loads the building once, and refurnishes
 * it for each look before it tries the ways. The result holds pairs of a waypoint's name and the
 * look that blocks it.
 */
#include "story/Ways.h"

#include "engine/Components.h"
#include "engine/application/FullWorld.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Template.h"
#include "museum/assets/Components.h"
#include "museum/assets/sheets/MeshBatches.h"
#include "museum/modelling/Components.h"
#include "museum/world/Components.h"
#include "museum/world/furnishing/FloorSpace.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "museum/world/rooms/NavMeshLoader.h"

namespace ContentBuilder::Story {
namespace {

using namespace Engine;
using namespace Vantorel::Museum;

constexpr char kBuilding[] = "museum/building/site", kMeshes[] = "museum/rooms/meshes.json";
constexpr char kEntrance[] = "lobby/door";
constexpr float kNearEnough = 0.3f;

// The building's ground, with nothing of the furniture but the room that it takes.
class Site {
 public:
  explicit Site(const RenoJsonContainer& rooms) : rooms_(rooms) {
    RegisterEngineComponents();
    Vantorel::Modelling::RegisterModellingComponents();
    RegisterAssetComponents();
    RegisterWorldComponents();
    auto& building = Template::Load(kBuilding)->Copy<MuseumBuildingManager>(world_.Scene());
    // The ground is taken from the building first; after that, the building itself is switched
    // off.
    world_.Get<Navigation>().SetGround(NavMeshLoader::GroundOf(building));
    building.Self().SetActive(false);
  }

  // What has fewer looks shows its last.
  void Furnish(int look) {
    // Removes the furniture of the look before, so that it doesn't block ways in this one. On the
    // first call there is none yet.
    if (furniture_) furniture_->Destroy();
    furniture_ = world_.Scene().AddChild<SpaceNode>("Furniture");
    for (const ObjectDefinition& object : rooms_.Objects) {
      const PlacementDefinition& placement = object.Placements.at(object.GetClampedIndex(look));
      const auto model = std::ranges::find(rooms_.Models, placement.ModelId, &ModelDefinition::ModelId);
      const MeshRef mesh = meshes_->TryGetMesh(model->MeshAssetId);
      // An object without a mesh has no bounds to measure, so it takes no floor space.
      if (!mesh) continue;
      SpaceNode& node = furniture_->AddChild(object.Name);
      node.SetWorldPosition(object.Position);
      TakeFloorSpace(node, placement, mesh->Bounds());
    }
    // A step of zero time, after the furniture is placed and before HasWay asks for paths.
    world_.Step(0);
    world_.FinishFrame();
  }

  bool HasWay(Vec3 start, Vec3 goal) {
    const auto path = world_.Get<Navigation>().FindPath(start, goal);
    // A path may end short of the goal, so its last point is compared too. An end 0.2 away from
    // the goal still counts as arrival, one 0.4 away doesn't.
    return !path.empty() && glm::distance(path.back(), goal) < kNearEnough;
  }

 private:
  // Only a reference, so the records must outlive the Site.
  const RenoJsonContainer& rooms_;
  FullWorld world_;
  MeshBatchRef meshes_ = LoadMeshBatch(kMeshes);
  Ref<SpaceNode> furniture_;
};

int MostLooks(const RenoJsonContainer& rooms) {
  size_t most = 0;
  for (const ObjectDefinition& object : rooms.Objects) most = std::max(most, object.Placements.size());
  return static_cast<int>(most);
}

}  // namespace

BlockedWays FindBlockedWays(const RenoJsonContainer& rooms) {
  const auto entrance = std::ranges::find(rooms.Waypoints, kEntrance, &WaypointDefinition::Name);
  if (entrance == rooms.Waypoints.end()) throw std::runtime_error(fmt::format("there is no {}", kEntrance));
  BlockedWays blocked;
  Site site(rooms);
  // With objects of one and three placements, the looks 0, 1 and 2 are tried. Without any objects
  // there is no look to try, and the result is empty.
  for (int look = 0; look < MostLooks(rooms); ++look) {
    site.Furnish(look);
    for (const WaypointDefinition& waypoint : rooms.Waypoints) {
      if (!site.HasWay(entrance->Position, waypoint.Position)) blocked.emplace(waypoint.Name, look);
    }
  }
  return blocked;
}

}  // namespace ContentBuilder::Story
