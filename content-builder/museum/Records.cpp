#include "museum/Records.h"

#include <fmt/format.h>

#include "museum/FurnitureModel.h"
#include "museum/Vectors.h"
#include "scenes/RandomNumbers.h"

namespace ContentBuilder {

namespace {

constexpr int invisibleModelId = 157;
constexpr int firstHashedId = 10'000, hashedIds = 2'000'000'000;  // lower ids are assigned by hand
constexpr int paidByQuest = 0, paidInCoins = 1;
constexpr float metresToObject = 0.9f, metresBetweenCharacters = 1.5f;
constexpr int drawBelowShadowsOfCharacters = -2, drawHangingObjects = -1, drawStandingObjects = 0;

Json FloorPosition(const RoomContents& room, vec2 position) {
  return ToJson(vec3(position.x, room.floorHeight, position.y));
}

// Creates the records of the rooms, one room after the other.
class RecordWriter {
 public:
  explicit RecordWriter(const ObjectMeasurements& measurements) : objectMeasurements_(measurements) {
    const int nothing = MakeRecordIdFromName("nothing");
    AddRecord("Assets", "AssetId", "", {{"AssetId", nothing}, {"Type", "Image"}, {"Address", "empty.png"}});
    AddRecord("Models", "ModelId", "",
              {{"ModelId", invisibleModelId}, {"Name", "nothing"}, {"TextureAssetId", nothing}});
  }

  void AddRoom(const RoomContents& room) {
    const bool hasWaypoints = !room.waypoints.empty();
    for (const Waypoint& waypoint : room.waypoints) AddWaypoint(room, waypoint);
    for (const RoomObject& object : room.objects) {
      for (const ObjectDesign& design : object.designs) AddModelRecordOfDesign(design);
      AddObjects(room, object);
      const bool isFurniture = object.buildingPartName.empty() && !object.isDecoration;
      if (isFurniture && hasWaypoints) AddWaypointsForTwoCharactersAt(object, room);
    }
  }

  const Json& Records() const { return records_; }

 private:
  void AddRecord(const std::string& list, const char* idField, const std::string& definedAt, Json record) {
    const auto [first, isNew] = definitions_.try_emplace({list, record.at(idField)}, definedAt);
    if (!isNew)
      throw std::runtime_error(
          fmt::format("{}: the same name or prize is used in {}", definedAt, first->second));
    records_[list].push_back(std::move(record));
  }

  static int ModelIdOf(const ObjectDesign& design) {
    if (design.IsInvisible()) return invisibleModelId;
    return design.questRewardId ? design.questRewardId : MakeRecordIdFromName(design.name);
  }

  int AddAsset(const ObjectDesign& design, int id, const char* type, const char* extension) {
    AddRecord("Assets", "AssetId", design.definedAt,
              {{"AssetId", id}, {"Type", type}, {"Address", design.name + extension}});
    return id;
  }

  // Adds the record that tells how a design looks. The game's database calls such a record a model.
  void AddModelRecordOfDesign(const ObjectDesign& design) {
    if (design.IsInvisible()) return;
    const bool isQuestReward = design.questRewardId != 0, isSold = design.priceInCoins != 0;
    Json record{{"ModelId", ModelIdOf(design)},
                {"Name", design.name},
                {"TextureAssetId", AddAsset(design, PictureAssetIdOf(design), "Image", ".png")},
                {"QuestReward", isQuestReward}};
    const bool isThreeDimensional = !design.model.empty();
    if (isThreeDimensional) {
      const Json& heightMapForPlacingHands = objectMeasurements_.modelHeightMaps.at(design.name);
      record["MeshAssetId"] = AddAsset(design, MeshAssetIdOf(design), "Mesh", ".vtm");
      record["Relief"] = heightMapForPlacingHands;
    }
    const bool mustPlayerUnlockModel = isSold || isQuestReward;
    if (mustPlayerUnlockModel) record["ModelGroupId"] = AddModelGroupToUnlock(design);
    AddRecord("Models", "ModelId", design.definedAt, record);
  }

  // Adds a record that tells how players unlock this design: for coins, or as the reward for a quest. Returns
  // the id of the record. The game's database calls such a record a group of models. This group contains only
  // one model.
  int AddModelGroupToUnlock(const ObjectDesign& design) {
    const int groupId = MakeRecordIdFromName(design.name);
    const bool isQuestReward = design.questRewardId != 0;
    AddRecord("ModelsGroups", "GroupId", design.definedAt,
              {{"GroupId", groupId},
               {"Name", design.name},
               {"Currency", isQuestReward ? paidByQuest : paidInCoins},
               {"Price", design.priceInCoins}});
    return groupId;
  }

  // Adds a record for each position of the object.
  void AddObjects(const RoomContents& room, const RoomObject& object) {
    const bool isGroup = object.positions.size() > 1;
    std::vector<int> objectIds;
    for (const vec2 position : object.positions) {
      const std::string name =
          isGroup ? fmt::format("{}-{}", object.name, objectIds.size() + 1) : object.name;
      objectIds.push_back(MakeRecordIdFromName(name));
      AddObject(room, object, name, position);
    }
    const bool canScriptsReferToGroup = isGroup && !object.isDecoration;
    if (!canScriptsReferToGroup) return;
    AddRecord("ObjectGroups", "ObjectGroupId", object.definedAt,
              {{"ObjectGroupId", MakeRecordIdFromName(object.name)},
               {"Name", object.name},
               {"ObjectIds", objectIds}});
  }

  void AddObject(const RoomContents& room, const RoomObject& object, const std::string& name, vec2 position) {
    AddRecord("Objects", "ObjectId", object.definedAt,
              {{"ObjectId", MakeRecordIdFromName(name)},
               {"RoomId", room.roomId},
               {"EngineId", object.buildingPartName},
               {"Name", name},
               {"Position", FloorPosition(room, position)},
               {"Placements", RecordsOfDesigns(name, object)}});
  }

  // Returns the records of an object's designs. In the game's database, they are called placements.
  Json RecordsOfDesigns(const std::string& objectName, const RoomObject& object) const {
    Json records = Json::array();
    for (const ObjectDesign& design : object.designs)
      records.push_back(RecordOfDesign(objectName, object, design));
    return records;
  }

  Json RecordOfDesign(const std::string& objectName, const RoomObject& object,
                      const ObjectDesign& design) const {
    const bool canPlayerSelectDesign =
        object.offersChoice && design.isOffered && !object.IsInitialDesign(design);
    Json record{{"Name", design.name.substr(design.name.rfind('/') + 1)},
                {"PlacementId", MakeRecordIdFromName(objectName + " " + design.name)},
                {"ObjectId", MakeRecordIdFromName(objectName)},
                {"ModelId", ModelIdOf(design)},
                {"Transition", design.transition},
                {"Animation", AnimationOf(design)},
                {"Selectable", canPlayerSelectDesign}};
    if (!design.drawingFile.empty()) {
      record["TextureRepeat"] = ToJson(TextureRepeatsPerTile(object, design));
    } else if (!design.model.empty()) {
      AddWalkableAreaAndDrawOrder(object, design, record);
    }
    return record;
  }

  // A design with effects, such as flames, has an animation of its own, which creates the effects. It has the
  // same name as the design.
  static const std::string& AnimationOf(const ObjectDesign& design) {
    return design.effects.empty() ? design.animation : design.name;
  }

  vec2 TextureRepeatsPerTile(const RoomObject& object, const ObjectDesign& design) const {
    const bool isWallpaper = object.buildingPartName.starts_with("wall");
    const vec2 repeatsPerTile = 1.f / objectMeasurements_.floorTilesPerDrawing.at(design.name);
    return isWallpaper ? vec2(repeatsPerTile.x, 1) : repeatsPerTile;
  }

  void AddWalkableAreaAndDrawOrder(const RoomObject& object, const ObjectDesign& design, Json& record) const {
    const bool isHanging = objectMeasurements_.modelBounds.at(design.name).IsAboveFloor();
    const bool isBelowCharacters = object.isFlat || design.isWalkedOn;
    record["Walkable"] = isBelowCharacters || isHanging;
    record["NavScale"] = ToJson(objectMeasurements_.obstacleSizesRelativeToModels.at(design.name));
    record["DrawOrder"] = isHanging ? drawHangingObjects : drawStandingObjects;
    if (isBelowCharacters) record["DrawOrder"] = drawBelowShadowsOfCharacters;
  }

  void AddWaypoint(const RoomContents& room, const Waypoint& waypoint) {
    AddRecord("Waypoints", "WaypointId", waypoint.definedAt,
              {{"WaypointId", MakeRecordIdFromName(waypoint.name)},
               {"RoomId", room.roomId},
               {"Name", waypoint.name},
               {"Position", FloorPosition(room, waypoint.position)}});
  }

  // Adds the two waypoints at which characters meet at an object, unless the file of the room defines them.
  // The first is in front of the object, far enough away for the largest of its designs. On the screen, the
  // second is next to the first, on the side away from the object. So neither character hides much of it.
  void AddWaypointsForTwoCharactersAt(const RoomObject& object, const RoomContents& room) {
    const vec2 east(1, 0), north(0, 1), rightOnScreen(viewRight.x, viewRight.z);
    const bool facesWest = object.turnDegrees < -45;  // otherwise the object is treated as facing south
    const vec2 frontToBack = facesWest ? east : north;
    const vec2 awayFromObjectOnScreen = facesWest ? -rightOnScreen : rightOnScreen;
    const float distanceInFront = MetresToFront(object, facesWest) + metresToObject;
    const vec2 positionOfFirstCharacter = AddWaypointUnlessDefined(
        room, object, object.name, object.positions[0] - frontToBack * distanceInFront);
    AddWaypointUnlessDefined(room, object, object.name + "-side",
                             positionOfFirstCharacter + awayFromObjectOnScreen * metresBetweenCharacters);
  }

  // Adds a waypoint at `usualPosition`, unless the file of the room already defines a waypoint with this
  // name. Returns the position of the waypoint.
  vec2 AddWaypointUnlessDefined(const RoomContents& room, const RoomObject& object, const std::string& name,
                                vec2 usualPosition) {
    const auto defined = std::ranges::find(room.waypoints, name, &Waypoint::name);
    if (defined != room.waypoints.end()) return defined->position;
    AddWaypoint(room, {object.definedAt, name, usualPosition});
    return usualPosition;
  }

  // Returns the distance from the object's position to its front, for the design that extends farthest.
  float MetresToFront(const RoomObject& object, bool facesWest) const {
    float metres = 0;
    for (const ObjectDesign& design : object.designs) {
      if (design.model.empty()) continue;
      const vec3 southWestCorner = objectMeasurements_.modelBounds.at(design.name).low;
      metres = std::max(metres, facesWest ? -southWestCorner.x : -southWestCorner.z);
    }
    return metres;
  }

  const ObjectMeasurements& objectMeasurements_;
  Json records_;
  // The file and line that define each record, by the name of the record's list and its id.
  std::map<std::pair<std::string, int>, std::string> definitions_;
};

}  // namespace

int MakeRecordIdFromName(const std::string& name) {
  return firstHashedId + static_cast<int>(RandomNumbers(name).IndexBelow(hashedIds));
}

int PictureAssetIdOf(const ObjectDesign& design) {
  return MakeRecordIdFromName(design.name + ".png");
}

int MeshAssetIdOf(const ObjectDesign& design) {
  return MakeRecordIdFromName(design.name + ".vtm");
}

Json MakeDatabaseRecords(const std::vector<RoomContents>& rooms, const ObjectMeasurements& measurements) {
  RecordWriter writer(measurements);
  for (const RoomContents& room : rooms) writer.AddRoom(room);
  return writer.Records();
}

}  // namespace ContentBuilder
