#include "story/MuseumMeasurements.h"

#include "engine/Components.h"
#include "engine/application/GameWorld.h"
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
#include "museum/world/furnishing/FurnitureCollision.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "museum/world/rooms/NavMeshLoader.h"

namespace ContentBuilder::Story {
namespace {

using namespace Engine;
using namespace Vantorel::Museum;

constexpr char kBuilding[] = "museum/building/site", kMeshes[] = "museum/rooms/meshes.json",
               kCamera[] = "museum/world/camera";

// Returns the id of the mesh that an object shows with this design. Returns 0 if the design is invisible or
// belongs to a floor or a wall.
int MeshIdOf(const PlacementDefinition& design, const RenoJsonContainer& records) {
  const auto model = std::ranges::find(records.Models, design.ModelId, &ModelDefinition::ModelId);
  return model == records.Models.end() ? 0 : model->MeshAssetId.number;
}

// Removes designs that are visible only for a moment, while a character clears rubbish away. Designs are the
// forms in which an object can appear. The first design of rubbish is a heap. The second one is invisible,
// because the heap is gone. The later ones are smaller heaps, and this function removes them.
RenoJsonContainer WithoutTemporaryDesigns(RenoJsonContainer records) {
  for (ObjectDefinition& object : records.Objects) {
    auto& designs = object.Placements;
    const bool isRubbish =
        designs.size() > 2 && MeshIdOf(designs[0], records) && !MeshIdOf(designs[1], records);
    if (isRubbish) designs.resize(2);
  }
  return records;
}

Rect MovedBy(Vec2 offset, Rect rect) {
  rect.x += offset.x;
  rect.y += offset.y;
  return rect;
}

// Returns the smallest rectangle that contains both, or only `added` if `bounds` is still empty.
Rect BoundsIncluding(const Rect& bounds, const Rect& added) {
  const bool isEmpty = bounds.width == 0;
  if (isEmpty) return added;
  const float left = std::min(bounds.x, added.x), bottom = std::min(bounds.y, added.y);
  return {left, bottom, std::max(bounds.Right(), added.Right()) - left,
          std::max(bounds.Top(), added.Top()) - bottom};
}

// Each piece of furniture is a painted picture that is projected on a simple mesh. Returns the rectangle that
// the picture covers on the screen, relative to the position of the furniture.
Rect ScreenBoundsOfPicture(const Vantorel::Modelling::VantorelModelFile& furnitureModel) {
  const auto& picture = furnitureModel.ModelInfo.UnderpaintSprite;
  const Vec3 positionOnFloor(picture.Offset.x, 0, picture.Offset.y);
  const Vec2 size = picture.Size;
  const Vec2 lowerLeftCorner = ScreenOffset(positionOnFloor) - size / 2.f;
  return {lowerLeftCorner.x, lowerLeftCorner.y, size.x, size.y};
}

// Returns the result of ScreenBoundsOfPicture for all furniture, by mesh id.
std::map<int, Rect> ScreenBoundsOfFurniturePictures() {
  Vantorel::Modelling::MeshBatchContainerSerializer meshes;
  FromJsonText(ReadContentText(kMeshes).value_or("{}"), meshes, kMeshes);
  std::map<int, Rect> boundsByMeshId;
  for (size_t i = 0; i < meshes.Ids.size(); ++i) {
    Vantorel::Modelling::VantorelModelFile model;
    model.LoadFileData(meshes.ModelData.at(i));
    boundsByMeshId[meshes.Ids[i]] = ScreenBoundsOfPicture(model);
  }
  return boundsByMeshId;
}

// The museum with its furniture, for measurements such as where characters can walk and where furniture hides
// them from the camera. The furniture only takes up space and isn't drawn.
class FurnishedMuseum {
 public:
  explicit FurnishedMuseum(const RenoJsonContainer& records) : records_(records) {
    RegisterEngineComponents();
    Vantorel::Modelling::RegisterModellingComponents();
    RegisterAssetComponents();
    RegisterWorldComponents();
    auto& building = Template::Load(kBuilding)->Copy<MuseumBuildingManager>(world_.Scene());
    world_.Get<Navigation>().SetGround(NavMeshLoader::ComputeWalkableGround(building));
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
  // outside.
  std::vector<Box> BoundsOfRoomsWithWaypoints() {
    std::vector<Box> boundsOfRooms;
    for (const auto& room : building_->AllRooms()) {
      if (room->FloorParts().empty()) continue;
      Box roomBounds = room->FloorParts().front()->Bounds();
      const float ceilingHeight = room->CalculateBounds().max.y;
      roomBounds.max.y = ceilingHeight;
      const auto isInRoom = [&](const WaypointDefinition& waypoint) {
        return roomBounds.Contains(waypoint.Position);
      };
      if (std::ranges::none_of(records_.Waypoints, isInRoom)) continue;
      boundsOfRooms.push_back(IncludeVisibleSurroundings(roomBounds, *room));
    }
    return boundsOfRooms;
  }

  // Gives each object the design with this index. An object with fewer designs gets its last one.
  void ChangeDesignOfAllFurniture(int designIndex) {
    if (furniture_) furniture_->Destroy();
    furniture_ = world_.Scene().AddChild<SpaceNode>("Furniture");
    obstacles_.clear();
    for (const ObjectDefinition& object : records_.Objects) {
      const std::vector<PlacementDefinition>& designsOfObject = object.Placements;
      const PlacementDefinition& newDesign = designsOfObject.at(object.GetClampedIndex(designIndex));
      const MeshRef mesh = meshes_->TryGetMesh(MeshIdOf(newDesign, records_));
      if (!mesh) continue;  // a floor, a wall or an empty place
      SpaceNode& node = furniture_->AddChild(object.Name);
      node.SetWorldPosition(object.Position);
      SetUpCollision(node, newDesign, mesh->Bounds());
      obstacles_.push_back({object.Name, OccupiedSpace(newDesign, mesh->Bounds(), object.Position)});
    }
    world_.Step(0);
    world_.FinishFrame();
  }

  // Returns the piece of furniture that blocks the way, or null if a character can walk to the goal. It is
  // the one nearest to the point where the path ends.
  const std::string* FindBlockingFurniture(Vec3 start, Vec3 goal) {
    constexpr float kNearEnough = 0.3f;
    const auto path = world_.Get<Navigation>().FindPath(start, goal);
    const Vec3 endOfPath = path.empty() ? goal : path.back();
    const bool canReachGoal = !path.empty() && glm::length(Horizontal(endOfPath - goal)) < kNearEnough;
    if (canReachGoal) return nullptr;
    const auto blocker = std::ranges::min_element(obstacles_, {}, [endOfPath](const Obstacle& obstacle) {
      return glm::distance(obstacle.box.ClosestPoint(endOfPath), endOfPath);
    });
    return blocker == obstacles_.end() ? nullptr : &blocker->objectName;
  }

  // Returns a piece of furniture that hides both the face and the chest of a character from the camera, or
  // null.
  const std::string* FindHidingFurniture(Vec3 feet, float chestHeight, float faceHeight) const {
    const auto hidesChestAndFace = [&](const Obstacle& obstacle) {
      return std::ranges::all_of(std::array{chestHeight, faceHeight}, [&](float height) {
        const Ray toCamera{feet + height * kUp, -glm::normalize(kViewAxis)};
        return toCamera.DistanceTo(obstacle.box).has_value();
      });
    };
    const auto hidingObstacle = std::ranges::find_if(obstacles_, hidesChestAndFace);
    return hidingObstacle == obstacles_.end() ? nullptr : &hidingObstacle->objectName;
  }

  std::map<std::string, Furniture> MeasureFurniture() const {
    const std::map<int, Rect> pictureBounds = ScreenBoundsOfFurniturePictures();
    std::map<std::string, Furniture> furnitureByName;
    for (const ObjectDefinition& object : records_.Objects) {
      for (const PlacementDefinition& design : object.Placements)
        AddMeasurementsOfDesign(design, object, pictureBounds, furnitureByName);
    }
    return furnitureByName;
  }

 private:
  // `pictureBounds` is the result of ScreenBoundsOfFurniturePictures.
  void AddMeasurementsOfDesign(const PlacementDefinition& design, const ObjectDefinition& object,
                               const std::map<int, Rect>& pictureBounds,
                               std::map<std::string, Furniture>& furnitureByName) const {
    const int meshId = MeshIdOf(design, records_);
    const MeshRef mesh = meshes_->TryGetMesh(meshId);
    const bool isFloorOrWallOrEmptyPlace = !mesh;
    if (isFloorOrWallOrEmptyPlace) return;
    const Box occupiedSpace = OccupiedSpace(design, mesh->Bounds(), object.Position);
    Furniture& furniture = furnitureByName.try_emplace(object.Name, Furniture{occupiedSpace}).first->second;
    furniture.box = furniture.box.Including(occupiedSpace);

    const Rect pictureOnScreen = MovedBy(ScreenOffset(object.Position), pictureBounds.at(meshId));
    Rect& outline = IsDesignBeforeRepair(design, object) ? furniture.screenOutlineBeforeRepair
                                                         : furniture.screenOutlineAfterRepair;
    outline = BoundsIncluding(outline, pictureOnScreen);
  }

  static bool IsDesignBeforeRepair(const PlacementDefinition& design, const ObjectDefinition& object) {
    return &design == &object.Placements.front();
  }

  // Returns the bounds of a room, including the surroundings that the camera may show. If the room's template
  // contains the node "Outlook", the surroundings extend to the position of this node.
  static Box IncludeVisibleSurroundings(const Box& roomBounds, const RoomDefinition& room) {
    const auto* farthestVisiblePoint = dynamic_cast<const SpaceNode*>(room.Self().Find("Outlook"));
    return farthestVisiblePoint ? roomBounds.Including(farthestVisiblePoint->WorldPosition()) : roomBounds;
  }

  struct Obstacle {
    std::string objectName;
    Box box;
  };

  // Returns the space that the furniture itself takes up. Its mesh also contains some floor around it, on
  // which the shadow lies.
  static Box OccupiedSpace(const PlacementDefinition& design, const Box& bounds, Vec3 position) {
    const Vec3 reach = bounds.Size() * Vec3(design.NavScale.x, 1, design.NavScale.y) / 2.f;
    return {position + bounds.Centre() - reach, position + bounds.Centre() + reach};
  }

  const RenoJsonContainer& records_;  // the rooms' objects, designs and waypoints
  GameWorld world_;
  MeshBatchRef meshes_ = LoadMeshBatch(kMeshes);
  Ref<MuseumBuildingManager> building_;
  Ref<SpaceNode> furniture_;
  std::vector<Obstacle> obstacles_;
};

// Returns places where a character can work at an object. They are near the north-west and the south-east
// corner, which are the left and the right end of the object on the screen. The object doesn't hide a
// character there, and the character is half turned to the camera and reaches the object with a tool.
std::vector<Vec3> WorkerPositionsNearNorthWestAndSouthEastCorner(const Box& furniture) {
  const Vec3 northWestCorner(furniture.min.x, furniture.min.y, furniture.max.z);
  const Vec3 southEastCorner(furniture.max.x, furniture.min.y, furniture.min.z);
  std::vector<Vec3> positions;
  for (const float distanceFromFurniture : {0.5f, 0.65f, 0.8f, 1.f}) {
    for (const float distanceTowardsMiddle : {0.35f, 0.f}) {
      positions.push_back(northWestCorner + Vec3(distanceTowardsMiddle, 0, distanceFromFurniture));
      positions.push_back(southEastCorner + Vec3(distanceFromFurniture, 0, distanceTowardsMiddle));
    }
  }
  return positions;
}

// Returns places behind and beside an object, as the camera sees it. The camera looks to the north-east, so
// the places in the north and the east are behind the object, and those in the north-west and the south-east
// are beside it. The places behind the object are for low objects, above which a character remains visible.
std::vector<Vec3> WorkerPositionsBehindAndBeside(const Box& furniture) {
  constexpr Vec2 kAlmostEast(1, -0.3f), kAlmostNorth(-0.3f, 1), kSouthEast(1, -1), kNorthWest(-1, 1);
  const Vec3 middle = furniture.Centre(), halfSize = furniture.Size() / 2.f;
  std::vector<Vec3> positions;
  for (const Vec2 direction : {kAlmostEast, kAlmostNorth, kSouthEast, kNorthWest}) {
    for (const float distance : {0.55f, 0.8f, 1.1f})
      positions.push_back({middle.x + direction.x * (halfSize.x + distance), furniture.min.y,
                           middle.z + direction.y * (halfSize.z + distance)});
  }
  return positions;
}

// Heights above the feet at which a person or a cat has to be visible.
constexpr float kFeetHeight = 0.2f, kChestHeight = 1, kFaceHeight = 1.5f, kCatChestHeight = 0.3f,
                kCatFaceHeight = 0.55f;

using PositionsByFurniture = std::map<std::string, std::vector<Vec3>>;

// Removes the positions at which a character can't work: those that the character can't reach, and those
// where furniture hides the character. Checks only the designs that the furniture has at the moment. So this
// function has to be called again after each call of ChangeDesignOfAllFurniture.
void RemoveUnusableWorkerPositions(FurnishedMuseum& museum, Vec3 start, MuseumMeasurements& measurements,
                                   PositionsByFurniture& fallbackPositions) {
  const auto isBlocked = [&](Vec3 position) {
    return museum.FindBlockingFurniture(start, position) != nullptr;
  };
  const auto isHiddenAtHeight = [&](Vec3 position, float height) {
    return museum.FindHidingFurniture(position, height, height) != nullptr;
  };
  const auto isPartlyHidden = [&](Vec3 position) {
    return isHiddenAtHeight(position, kFeetHeight) || isHiddenAtHeight(position, kFaceHeight);
  };
  const auto isUpperBodyHidden = [&](Vec3 position) {
    return museum.FindHidingFurniture(position, kChestHeight, kFaceHeight) != nullptr;
  };
  for (auto& [name, furniture] : measurements.furniture) {
    std::erase_if(furniture.workerPositions,
                  [&](Vec3 position) { return isPartlyHidden(position) || isBlocked(position); });
    std::erase_if(fallbackPositions[name],
                  [&](Vec3 position) { return isUpperBodyHidden(position) || isBlocked(position); });
  }
}

int LargestNumberOfDesigns(const std::vector<ObjectDefinition>& objects) {
  size_t largestNumber = 0;
  for (const ObjectDefinition& object : objects)
    largestNumber = std::max(largestNumber, object.Placements.size());
  return static_cast<int>(largestNumber);
}

// Finds the waypoints that can't be used while all furniture has the design with this index. Index 0 is the
// design in which the player finds the furniture, and the others are repaired ones.
void CheckWaypoints(FurnishedMuseum& museum, Vec3 start, int designIndex,
                    const std::vector<WaypointDefinition>& waypoints, MuseumMeasurements& measurements) {
  for (const WaypointDefinition& waypoint : waypoints) {
    const auto addWaypointIfFurnitureIsInTheWay = [&](std::map<std::string, std::string>& unusableWaypoints,
                                                      const std::string* furniture) {
      if (furniture)
        unusableWaypoints.emplace(waypoint.Name, fmt::format("'{}' has look {}", *furniture, designIndex));
    };
    // Some waypoints are on a piece of furniture, such as a bridge. Characters go there only after the
    // repair, so it is no mistake if the ruin blocks these waypoints.
    const std::string* blocker = museum.FindBlockingFurniture(start, waypoint.Position);
    const bool isOnBlocker = blocker && waypoint.Name.starts_with(*blocker + "/");
    const bool isUsedOnlyAfterRepair = designIndex == 0 && isOnBlocker;
    addWaypointIfFurnitureIsInTheWay(measurements.unreachableWaypoints,
                                     isUsedOnlyAfterRepair ? nullptr : blocker);
    addWaypointIfFurnitureIsInTheWay(
        measurements.waypointsHidingPeople,
        museum.FindHidingFurniture(waypoint.Position, kChestHeight, kFaceHeight));
    addWaypointIfFurnitureIsInTheWay(
        measurements.waypointsHidingCats,
        museum.FindHidingFurniture(waypoint.Position, kCatChestHeight, kCatFaceHeight));
  }
}

// Finds out where characters can walk and work, for each of the designs that the furniture can have.
void MeasureFreeSpace(FurnishedMuseum& museum, const RenoJsonContainer& records,
                      MuseumMeasurements& measurements) {
  PositionsByFurniture fallbackPositions;
  for (auto& [name, furniture] : measurements.furniture) {
    furniture.workerPositions = WorkerPositionsNearNorthWestAndSouthEastCorner(furniture.box);
    fallbackPositions[name] = WorkerPositionsBehindAndBeside(furniture.box);
  }

  const Vec3 startOfWalks = records.Waypoints.at(0).Position;
  const int numberOfDesigns = LargestNumberOfDesigns(records.Objects);
  for (int designIndex = 0; designIndex < numberOfDesigns; ++designIndex) {
    museum.ChangeDesignOfAllFurniture(designIndex);
    RemoveUnusableWorkerPositions(museum, startOfWalks, measurements, fallbackPositions);
    CheckWaypoints(museum, startOfWalks, designIndex, records.Waypoints, measurements);
  }

  for (auto& [name, furniture] : measurements.furniture) {
    const bool needsFallbackPositions = furniture.workerPositions.empty();
    if (needsFallbackPositions) furniture.workerPositions = std::move(fallbackPositions[name]);
  }
}

}  // namespace

const Furniture* MuseumMeasurements::FindFurniture(const std::string& name) const {
  const auto found = furniture.find(name);
  return found == furniture.end() ? nullptr : &found->second;
}

const ObjectDefinition* SingleObjectOfGroup(const ObjectGroupDefinition& group,
                                            const RenoJsonContainer& records) {
  const auto waypointOfGroup = std::ranges::find(records.Waypoints, group.Name, &WaypointDefinition::Name);
  const bool hasWaypoint = waypointOfGroup != records.Waypoints.end();
  const ObjectDefinition* objectNearestToWaypoint = nullptr;
  float shortestDistance = std::numeric_limits<float>::infinity();
  for (const ObjectDefinition& object : records.Objects) {
    if (std::ranges::count(group.ObjectIds, object.ObjectId) == 0) continue;
    const float distance =
        hasWaypoint ? glm::distance(Vec3(object.Position), Vec3(waypointOfGroup->Position)) : 0;
    if (distance >= shortestDistance) continue;
    shortestDistance = distance;
    objectNearestToWaypoint = &object;
  }
  return objectNearestToWaypoint;
}

// Scripts can name a group of objects instead of a single one. So the measurements of one of its objects are
// added under the name of the group.
static void AddMeasurementsOfGroups(const RenoJsonContainer& records,
                                    std::map<std::string, Furniture>& furnitureByName) {
  for (const ObjectGroupDefinition& group : records.ObjectGroups) {
    const ObjectDefinition* object = SingleObjectOfGroup(group, records);
    if (object && furnitureByName.contains(object->Name))
      furnitureByName[group.Name] = furnitureByName[object->Name];
  }
}

MuseumMeasurements MeasureRoomsAndFurniture(const RenoJsonContainer& recordsWithAllDesigns) {
  const RenoJsonContainer records = WithoutTemporaryDesigns(recordsWithAllDesigns);
  MuseumMeasurements measurements;
  FurnishedMuseum museum(records);
  std::tie(measurements.shotSizeZoomedIn, measurements.shotSizeZoomedOut) = museum.ZoomLimits();
  measurements.furniture = museum.MeasureFurniture();
  measurements.rooms = museum.BoundsOfRoomsWithWaypoints();
  MeasureFreeSpace(museum, records, measurements);
  AddMeasurementsOfGroups(records, measurements.furniture);
  return measurements;
}

}  // namespace ContentBuilder::Story
