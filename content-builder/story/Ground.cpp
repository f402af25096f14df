#include "story/Ground.h"

#include "engine/Components.h"
#include "engine/application/FullWorld.h"
#include "engine/files/Content.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Template.h"
#include "museum/assets/Components.h"
#include "museum/assets/sheets/MeshBatches.h"
#include "museum/modelling/Components.h"
#include "museum/modelling/model/MeshBatchContainer.h"
#include "museum/modelling/model/VantorelModelFile.h"
#include "museum/world/Axes.h"
#include "museum/world/Components.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "museum/world/furnishing/PlacementCollision.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "museum/world/rooms/NavMeshLoader.h"

namespace ContentBuilder::Story {
namespace {

using namespace Engine;
using namespace Vantorel::Museum;

constexpr char kBuilding[] = "museum/building/site", kMeshes[] = "museum/rooms/meshes.json",
               kCamera[] = "museum/world/camera";

// Returns the id of the mesh that a look shows, or 0 if it shows nothing.
int MeshOf(const PlacementDefinition& look, const RenoJsonContainer& rooms) {
  const auto model = std::ranges::find(rooms.Models, look.ModelId, &ModelDefinition::ModelId);
  return model == rooms.Models.end() ? 0 : model->MeshAssetId.number;
}

// Removes looks that are visible only while a heap of rubbish is cleared away. An object has such looks if
// look 1 shows nothing and more looks follow.
RenoJsonContainer WithoutPassingLooks(RenoJsonContainer rooms) {
  for (ObjectDefinition& object : rooms.Objects) {
    auto& looks = object.Placements;
    if (looks.size() > 2 && MeshOf(looks[0], rooms) && !MeshOf(looks[1], rooms)) looks.resize(2);
  }
  return rooms;
}

// Moves the rectangle `other` by `place`, and returns the smallest rectangle that contains both.
Rect Around(const Rect& one, Rect other, Vec2 place) {
  other.x += place.x;
  other.y += place.y;
  if (one.width == 0) return other;
  const float left = std::min(one.x, other.x), foot = std::min(one.y, other.y);
  return {left, foot, std::max(one.Right(), other.Right()) - left, std::max(one.Top(), other.Top()) - foot};
}

// Returns the outlines of the painted pictures that are projected on the meshes, by mesh id. They are
// relative to the position of the object.
std::map<int, Rect> PicturesOfModels() {
  Vantorel::Modelling::MeshBatchContainerSerializer batch;
  FromJsonText(ReadContentText(kMeshes).value_or("{}"), batch, kMeshes);
  std::map<int, Rect> pictures;
  for (size_t i = 0; i < batch.Ids.size(); ++i) {
    Vantorel::Modelling::VantorelModelFile model;
    model.LoadFileData(batch.ModelData.at(i));
    const auto& [name, size, offset] = model.ModelInfo.UnderpaintSprite;
    const Vec2 low = ScreenOffset({offset.x, 0, offset.y}) - size / 2.f;
    pictures[batch.Ids[i]] = {low.x, low.y, size.x, size.y};
  }
  return pictures;
}

// The museum for measurements. Its furniture is invisible and only takes up space, so that paths and lines of
// sight can be checked.
class Site {
 public:
  explicit Site(const RenoJsonContainer& rooms) : rooms_(rooms) {
    RegisterEngineComponents();
    Vantorel::Modelling::RegisterModellingComponents();
    RegisterAssetComponents();
    RegisterWorldComponents();
    auto& building = Template::Load(kBuilding)->Copy<MuseumBuildingManager>(world_.Scene());
    world_.Get<Navigation>().SetGround(NavMeshLoader::ComputeGround(building));
    building.Self().SetActive(false);
    building_ = &building;
  }

  // Returns half the height of the camera's view in tiles, first when zoomed in completely and then when
  // zoomed out completely.
  std::pair<float, float> ReachOfCamera() {
    auto& camera = Template::Load(kCamera)->Copy<SimpleCameraMovement>(world_.Scene());
    camera.Self().Destroy();
    return {camera.MaxZoomLevel, camera.MinZoomLevel};
  }

  // Returns the bounds of all rooms that contain a waypoint. Other rooms, such as corridors, count as
  // outside. If the template of a room has a node "Outlook", the bounds include this point, too.
  std::vector<Box> Rooms() {
    std::vector<Box> rooms;
    for (const auto& room : building_->AllRooms()) {
      if (room->FloorParts().empty()) continue;
      Box box = room->FloorParts().front()->Bounds();
      box.max.y = room->CalculateBounds().max.y;
      const auto isInside = [&](const WaypointDefinition& waypoint) {
        return box.Contains(waypoint.Position);
      };
      if (std::ranges::none_of(rooms_.Waypoints, isInside)) continue;
      const auto* outlook = dynamic_cast<const SpaceNode*>(room->Self().Find("Outlook"));
      rooms.push_back(outlook ? box.Including(outlook->WorldPosition()) : box);
    }
    return rooms;
  }

  // Gives each object the look with this index. An object with fewer looks gets its last one.
  void Furnish(int look) {
    if (furniture_) furniture_->Destroy();
    furniture_ = world_.Scene().AddChild<SpaceNode>("Furniture");
    solids_.clear();
    for (const ObjectDefinition& object : rooms_.Objects) {
      const PlacementDefinition& shown = object.Placements.at(object.GetClampedIndex(look));
      const MeshRef mesh = meshes_->TryGetMesh(MeshOf(shown, rooms_));
      if (!mesh) continue;
      SpaceNode& node = furniture_->AddChild(object.Name);
      node.SetWorldPosition(object.Position);
      SetUpCollision(node, shown, mesh->Bounds());
      solids_.push_back({object.Name, SolidOf(shown, mesh->Bounds(), object.Position)});
    }
    world_.Step(0);
    world_.FinishFrame();
  }

  // Returns the piece of furniture that blocks the way, or null if a character can walk to the goal. It is
  // the one nearest to the point where the path ends.
  const std::string* BlockerOf(Vec3 start, Vec3 goal) {
    constexpr float kNearEnough = 0.3f;
    const auto path = world_.Get<Navigation>().FindPath(start, goal);
    const Vec3 end = path.empty() ? goal : path.back();
    if (!path.empty() && glm::length(Horizontal(end - goal)) < kNearEnough) return nullptr;
    const auto blocker = std::ranges::min_element(
        solids_, {}, [end](const Solid& solid) { return glm::distance(solid.box.ClosestPoint(end), end); });
    return blocker == solids_.end() ? nullptr : &blocker->object;
  }

  // Returns a piece of furniture that hides both the face and the chest of a character from the camera, or
  // null. `chest` and `face` are heights above the feet.
  const std::string* HiderOf(Vec3 feet, float chest, float face) const {
    const auto hides = [&](const Solid& solid) {
      return std::ranges::all_of(std::array{chest, face}, [&](float height) {
        return Ray{feet + height * kUp, -glm::normalize(kViewAxis)}.DistanceTo(solid.box).has_value();
      });
    };
    const auto hider = std::ranges::find_if(solids_, hides);
    return hider == solids_.end() ? nullptr : &hider->object;
  }

  std::map<std::string, Thing> Things() const {
    const std::map<int, Rect> pictures = PicturesOfModels();
    std::map<std::string, Thing> things;
    for (const ObjectDefinition& object : rooms_.Objects) {
      for (const PlacementDefinition& look : object.Placements) {
        const int id = MeshOf(look, rooms_);
        const MeshRef mesh = meshes_->TryGetMesh(id);
        if (!mesh) continue;
        const Box box = SolidOf(look, mesh->Bounds(), object.Position);
        Thing& thing = things.try_emplace(object.Name, Thing{box}).first->second;
        thing.box = thing.box.Including(box);
        Rect& picture = &look == &object.Placements.front() ? thing.found : thing.restored;
        picture = Around(picture, pictures.at(id), ScreenOffset(object.Position));
      }
    }
    return things;
  }

 private:
  struct Solid {
    std::string object;
    Box box;
  };

  // Returns the space that the furniture itself takes up. Its mesh also contains some floor around it, on
  // which the shadow lies.
  static Box SolidOf(const PlacementDefinition& placement, const Box& bounds, Vec3 position) {
    const Vec3 reach = bounds.Size() * Vec3(placement.NavScale.x, 1, placement.NavScale.y) / 2.f;
    return {position + bounds.Centre() - reach, position + bounds.Centre() + reach};
  }

  const RenoJsonContainer& rooms_;
  FullWorld world_;
  MeshBatchRef meshes_ = LoadMeshBatch(kMeshes);
  Ref<MuseumBuildingManager> building_;
  Ref<SpaceNode> furniture_;
  std::vector<Solid> solids_;
};

// Returns places to work at an object, behind its left and right corner as seen from the camera. The object
// doesn't hide a character there, and the character is half turned to the camera and reaches the object with
// a tool.
std::vector<Vec3> PlacesBeside(const Box& thing) {
  std::vector<Vec3> places;
  for (const float arm : {0.5f, 0.65f, 0.8f, 1.f}) {
    for (const float inwards : {0.35f, 0.f}) {
      places.push_back({thing.min.x + inwards, thing.min.y, thing.max.z + arm});
      places.push_back({thing.max.x + arm, thing.min.y, thing.min.z + inwards});
    }
  }
  return places;
}

// Returns places behind an object, in the east and in the north. The first ones are for low objects, above
// which a character remains visible. The last ones are near the object's corners.
std::vector<Vec3> PlacesBehind(const Box& thing) {
  constexpr std::array kArmsLengths{0.55f, 0.8f, 1.1f};
  const Vec3 middle = thing.Centre(), reach = thing.Size() / 2.f;
  std::vector<Vec3> places;
  for (const Vec2 side : {Vec2(1, -0.3f), Vec2(-0.3f, 1), Vec2(1, -1), Vec2(-1, 1)}) {
    for (const float arm : kArmsLengths)
      places.push_back(
          {middle.x + side.x * (reach.x + arm), thing.min.y, middle.z + side.y * (reach.z + arm)});
  }
  return places;
}

}  // namespace

const Thing* Ground::FindThing(const std::string& name) const {
  const auto thing = things.find(name);
  return thing == things.end() ? nullptr : &thing->second;
}

const ObjectDefinition* OneOf(const ObjectGroupDefinition& group, const RenoJsonContainer& rooms) {
  const auto meeting = std::ranges::find(rooms.Waypoints, group.Name, &WaypointDefinition::Name);
  const ObjectDefinition* nearest = nullptr;
  float least = std::numeric_limits<float>::infinity();
  for (const ObjectDefinition& object : rooms.Objects) {
    if (std::ranges::count(group.ObjectIds, object.ObjectId) == 0) continue;
    const float distance =
        meeting == rooms.Waypoints.end() ? 0 : glm::distance(Vec3(object.Position), Vec3(meeting->Position));
    if (distance < least) least = distance, nearest = &object;
  }
  return nearest;
}

Ground Survey(const RenoJsonContainer& all) {
  const RenoJsonContainer rooms = WithoutPassingLooks(all);
  const Vec3 start = rooms.Waypoints.at(0).Position;
  Ground ground;
  Site site(rooms);
  std::tie(ground.closest, ground.farthest) = site.ReachOfCamera();
  ground.things = site.Things();
  ground.rooms = site.Rooms();
  std::map<std::string, std::vector<Vec3>> behind;
  for (auto& [name, thing] : ground.things) {
    thing.workplaces = PlacesBeside(thing.box);
    behind[name] = PlacesBehind(thing.box);
  }

  size_t looks = 0;
  for (const ObjectDefinition& object : rooms.Objects) looks = std::max(looks, object.Placements.size());
  for (int look = 0; look < static_cast<int>(looks); ++look) {
    site.Furnish(look);
    const auto isBlocked = [&](Vec3 place) { return site.BlockerOf(start, place) != nullptr; };
    for (auto& [name, thing] : ground.things) {
      std::erase_if(
          thing.workplaces, [&](Vec3 place) {  // also if only the feet or only the face would be hidden
            return site.HiderOf(place, 0.2f, 0.2f) || site.HiderOf(place, 1.5f, 1.5f) || isBlocked(place);
          });
      std::erase_if(behind[name],
                    [&](Vec3 place) { return site.HiderOf(place, 1, 1.5f) || isBlocked(place); });
    }
    for (const WaypointDefinition& waypoint : rooms.Waypoints) {
      const auto note = [&](std::map<std::string, std::string>& trouble, const std::string* culprit) {
        if (culprit) trouble.emplace(waypoint.Name, fmt::format("'{}' has look {}", *culprit, look));
      };
      // A ruin may block the waypoints that are on it. For example, characters stand on a bridge only after
      // it has been repaired.
      const std::string* blocker = site.BlockerOf(start, waypoint.Position);
      const bool isOnRuin = look == 0 && blocker && waypoint.Name.starts_with(*blocker + "/");
      note(ground.blocked, isOnRuin ? nullptr : blocker);
      note(ground.hidesPeople, site.HiderOf(waypoint.Position, 1, 1.5f));
      note(ground.hidesCats, site.HiderOf(waypoint.Position, 0.3f, 0.55f));
    }
  }
  for (auto& [name, thing] : ground.things) {
    if (thing.workplaces.empty()) thing.workplaces = std::move(behind[name]);
  }
  for (const ObjectGroupDefinition& group : rooms.ObjectGroups) {
    const ObjectDefinition* one = OneOf(group, rooms);
    if (one && ground.things.contains(one->Name)) ground.things[group.Name] = ground.things[one->Name];
  }
  return ground;
}

}  // namespace ContentBuilder::Story
