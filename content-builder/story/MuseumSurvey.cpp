#include "story/MuseumSurvey.h"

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
int MeshIdOf(const PlacementDefinition& look, const RenoJsonContainer& rooms) {
  const auto model = std::ranges::find(rooms.Models, look.ModelId, &ModelDefinition::ModelId);
  return model == rooms.Models.end() ? 0 : model->MeshAssetId.number;
}

// Removes looks that are visible only while a heap of rubbish is cleared away. An object has such looks if
// look 1 shows nothing and more looks follow.
RenoJsonContainer WithoutTemporaryLooks(RenoJsonContainer rooms) {
  for (ObjectDefinition& object : rooms.Objects) {
    auto& looks = object.Placements;
    if (looks.size() > 2 && MeshIdOf(looks[0], rooms) && !MeshIdOf(looks[1], rooms)) looks.resize(2);
  }
  return rooms;
}

// Moves the rectangle `other` by `offset`, and returns the smallest rectangle that contains both.
Rect Union(const Rect& one, Rect other, Vec2 offset) {
  other.x += offset.x;
  other.y += offset.y;
  if (one.width == 0) return other;
  const float left = std::min(one.x, other.x), bottom = std::min(one.y, other.y);
  return {left, bottom, std::max(one.Right(), other.Right()) - left,
          std::max(one.Top(), other.Top()) - bottom};
}

// Returns the outlines of the painted pictures that are projected on the meshes, by mesh id. They are
// relative to the position of the object.
std::map<int, Rect> PictureOutlines() {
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
class FurnishedMuseum {
 public:
  explicit FurnishedMuseum(const RenoJsonContainer& rooms) : rooms_(rooms) {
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
  std::pair<float, float> ZoomLimits() {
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
    obstacles_.clear();
    for (const ObjectDefinition& object : rooms_.Objects) {
      const PlacementDefinition& shown = object.Placements.at(object.GetClampedIndex(look));
      const MeshRef mesh = meshes_->TryGetMesh(MeshIdOf(shown, rooms_));
      if (!mesh) continue;
      SpaceNode& node = furniture_->AddChild(object.Name);
      node.SetWorldPosition(object.Position);
      SetUpCollision(node, shown, mesh->Bounds());
      obstacles_.push_back({object.Name, OccupiedSpace(shown, mesh->Bounds(), object.Position)});
    }
    world_.Step(0);
    world_.FinishFrame();
  }

  // Returns the piece of furniture that blocks the way, or null if a character can walk to the goal. It is
  // the one nearest to the point where the path ends.
  const std::string* FindBlockingFurniture(Vec3 start, Vec3 goal) {
    constexpr float kNearEnough = 0.3f;
    const auto path = world_.Get<Navigation>().FindPath(start, goal);
    const Vec3 end = path.empty() ? goal : path.back();
    if (!path.empty() && glm::length(Horizontal(end - goal)) < kNearEnough) return nullptr;
    const auto blocker = std::ranges::min_element(obstacles_, {}, [end](const Obstacle& obstacle) {
      return glm::distance(obstacle.box.ClosestPoint(end), end);
    });
    return blocker == obstacles_.end() ? nullptr : &blocker->object;
  }

  // Returns a piece of furniture that hides both the face and the chest of a character from the camera, or
  // null. `chest` and `face` are heights above the feet.
  const std::string* FindHidingFurniture(Vec3 feet, float chest, float face) const {
    const auto hides = [&](const Obstacle& obstacle) {
      return std::ranges::all_of(std::array{chest, face}, [&](float height) {
        return Ray{feet + height * kUp, -glm::normalize(kViewAxis)}.DistanceTo(obstacle.box).has_value();
      });
    };
    const auto hider = std::ranges::find_if(obstacles_, hides);
    return hider == obstacles_.end() ? nullptr : &hider->object;
  }

  std::map<std::string, Furniture> MeasureFurniture() const {
    const std::map<int, Rect> pictures = PictureOutlines();
    std::map<std::string, Furniture> allFurniture;
    for (const ObjectDefinition& object : rooms_.Objects) {
      for (const PlacementDefinition& look : object.Placements) {
        const int id = MeshIdOf(look, rooms_);
        const MeshRef mesh = meshes_->TryGetMesh(id);
        if (!mesh) continue;
        const Box box = OccupiedSpace(look, mesh->Bounds(), object.Position);
        Furniture& furniture = allFurniture.try_emplace(object.Name, Furniture{box}).first->second;
        furniture.box = furniture.box.Including(box);
        Rect& picture = &look == &object.Placements.front() ? furniture.found : furniture.restored;
        picture = Union(picture, pictures.at(id), ScreenOffset(object.Position));
      }
    }
    return allFurniture;
  }

 private:
  struct Obstacle {
    std::string object;
    Box box;
  };

  // Returns the space that the furniture itself takes up. Its mesh also contains some floor around it, on
  // which the shadow lies.
  static Box OccupiedSpace(const PlacementDefinition& placement, const Box& bounds, Vec3 position) {
    const Vec3 reach = bounds.Size() * Vec3(placement.NavScale.x, 1, placement.NavScale.y) / 2.f;
    return {position + bounds.Centre() - reach, position + bounds.Centre() + reach};
  }

  const RenoJsonContainer& rooms_;
  FullWorld world_;
  MeshBatchRef meshes_ = LoadMeshBatch(kMeshes);
  Ref<MuseumBuildingManager> building_;
  Ref<SpaceNode> furniture_;
  std::vector<Obstacle> obstacles_;
};

// Returns places to work at an object, behind its left and right corner as seen from the camera. The object
// doesn't hide a character there, and the character is half turned to the camera and reaches the object with
// a tool.
std::vector<Vec3> PlacesBeside(const Box& furniture) {
  std::vector<Vec3> places;
  for (const float arm : {0.5f, 0.65f, 0.8f, 1.f}) {
    for (const float inwards : {0.35f, 0.f}) {
      places.push_back({furniture.min.x + inwards, furniture.min.y, furniture.max.z + arm});
      places.push_back({furniture.max.x + arm, furniture.min.y, furniture.min.z + inwards});
    }
  }
  return places;
}

// Returns places behind an object, in the east and in the north. The first ones are for low objects, above
// which a character remains visible. The last ones are near the object's corners.
std::vector<Vec3> PlacesBehind(const Box& furniture) {
  constexpr std::array kDistances{0.55f, 0.8f, 1.1f};
  const Vec3 middle = furniture.Centre(), reach = furniture.Size() / 2.f;
  std::vector<Vec3> places;
  for (const Vec2 side : {Vec2(1, -0.3f), Vec2(-0.3f, 1), Vec2(1, -1), Vec2(-1, 1)}) {
    for (const float arm : kDistances)
      places.push_back(
          {middle.x + side.x * (reach.x + arm), furniture.min.y, middle.z + side.y * (reach.z + arm)});
  }
  return places;
}

// Heights above the feet at which a person or a cat has to be visible.
constexpr float kFeet = 0.2f, kChest = 1, kFace = 1.5f, kCatChest = 0.3f, kCatFace = 0.55f;

using PlacesByFurniture = std::map<std::string, std::vector<Vec3>>;

// Removes places to work at which a character can't arrive or isn't visible while the furniture has its
// present looks.
void RemoveUnusableWorkplaces(FurnishedMuseum& museum, Vec3 start, MuseumSurvey& survey,
                              PlacesByFurniture& placesBehind) {
  const auto isBlocked = [&](Vec3 position) {
    return museum.FindBlockingFurniture(start, position) != nullptr;
  };
  const auto isPartlyHidden = [&](Vec3 position) {
    return museum.FindHidingFurniture(position, kFeet, kFeet) ||
           museum.FindHidingFurniture(position, kFace, kFace);
  };
  for (auto& [name, furniture] : survey.furniture) {
    std::erase_if(furniture.workplaces,
                  [&](Vec3 position) { return isPartlyHidden(position) || isBlocked(position); });
    std::erase_if(placesBehind[name], [&](Vec3 position) {
      return museum.FindHidingFurniture(position, kChest, kFace) || isBlocked(position);
    });
  }
}

// Finds the waypoints that can't be used while all objects have the look with this index.
void CheckWaypoints(FurnishedMuseum& museum, Vec3 start, int look,
                    const std::vector<WaypointDefinition>& waypoints, MuseumSurvey& survey) {
  for (const WaypointDefinition& waypoint : waypoints) {
    const auto report = [&](std::map<std::string, std::string>& problems, const std::string* culprit) {
      if (culprit) problems.emplace(waypoint.Name, fmt::format("'{}' has look {}", *culprit, look));
    };
    // A ruin may block the waypoints that are on it. For example, characters stand on a bridge only after it
    // has been repaired.
    const std::string* blocker = museum.FindBlockingFurniture(start, waypoint.Position);
    const bool isOnRuin = look == 0 && blocker && waypoint.Name.starts_with(*blocker + "/");
    report(survey.unreachable, isOnRuin ? nullptr : blocker);
    report(survey.peopleHiddenAt, museum.FindHidingFurniture(waypoint.Position, kChest, kFace));
    report(survey.catsHiddenAt, museum.FindHidingFurniture(waypoint.Position, kCatChest, kCatFace));
  }
}

}  // namespace

const Furniture* MuseumSurvey::FindFurniture(const std::string& name) const {
  const auto found = furniture.find(name);
  return found == furniture.end() ? nullptr : &found->second;
}

const ObjectDefinition* RepresentativeOf(const ObjectGroupDefinition& group, const RenoJsonContainer& rooms) {
  const auto meetingPoint = std::ranges::find(rooms.Waypoints, group.Name, &WaypointDefinition::Name);
  const ObjectDefinition* nearest = nullptr;
  float shortest = std::numeric_limits<float>::infinity();
  for (const ObjectDefinition& object : rooms.Objects) {
    if (std::ranges::count(group.ObjectIds, object.ObjectId) == 0) continue;
    const float distance = meetingPoint == rooms.Waypoints.end()
                               ? 0
                               : glm::distance(Vec3(object.Position), Vec3(meetingPoint->Position));
    if (distance < shortest) shortest = distance, nearest = &object;
  }
  return nearest;
}

MuseumSurvey SurveyMuseum(const RenoJsonContainer& all) {
  const RenoJsonContainer rooms = WithoutTemporaryLooks(all);
  const Vec3 start = rooms.Waypoints.at(0).Position;
  MuseumSurvey survey;
  FurnishedMuseum museum(rooms);
  std::tie(survey.closest, survey.farthest) = museum.ZoomLimits();
  survey.furniture = museum.MeasureFurniture();
  survey.rooms = museum.Rooms();
  PlacesByFurniture placesBehind;
  for (auto& [name, furniture] : survey.furniture) {
    furniture.workplaces = PlacesBeside(furniture.box);
    placesBehind[name] = PlacesBehind(furniture.box);
  }

  size_t mostLooks = 0;
  for (const ObjectDefinition& object : rooms.Objects)
    mostLooks = std::max(mostLooks, object.Placements.size());
  for (int look = 0; look < static_cast<int>(mostLooks); ++look) {
    museum.Furnish(look);
    RemoveUnusableWorkplaces(museum, start, survey, placesBehind);
    CheckWaypoints(museum, start, look, rooms.Waypoints, survey);
  }

  for (auto& [name, furniture] : survey.furniture) {
    if (furniture.workplaces.empty()) furniture.workplaces = std::move(placesBehind[name]);
  }
  for (const ObjectGroupDefinition& group : rooms.ObjectGroups) {
    const ObjectDefinition* object = RepresentativeOf(group, rooms);
    if (object && survey.furniture.contains(object->Name))
      survey.furniture[group.Name] = survey.furniture[object->Name];
  }
  return survey;
}

}  // namespace ContentBuilder::Story
