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
      for (const ObjectAppearance& look : object.looks) AddModelRecordOfLook(look);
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

  static int ModelIdOf(const ObjectAppearance& look) {
    if (look.IsInvisible()) return invisibleModelId;
    return look.questRewardId ? look.questRewardId : MakeRecordIdFromName(look.name);
  }

  int AddAsset(const ObjectAppearance& look, int id, const char* type, const char* extension) {
    AddRecord("Assets", "AssetId", look.definedAt,
              {{"AssetId", id}, {"Type", type}, {"Address", look.name + extension}});
    return id;
  }

  // Adds the record of a look without its position, which the museum calls a model.
  void AddModelRecordOfLook(const ObjectAppearance& look) {
    if (look.IsInvisible()) return;
    const bool isQuestReward = look.questRewardId != 0, isSold = look.priceInCoins != 0;
    Json record{{"ModelId", ModelIdOf(look)},
                {"Name", look.name},
                {"TextureAssetId", AddAsset(look, PaintedPictureIdOf(look), "Image", ".png")},
                {"QuestReward", isQuestReward}};
    const bool isThreeDimensional = !look.model.empty();
    if (isThreeDimensional) {
      const Json& heightMapForPlacingHands = objectMeasurements_.modelHeightMaps.at(look.name);
      record["MeshAssetId"] = AddAsset(look, MeshIdOf(look), "Mesh", ".vtm");
      record["Relief"] = heightMapForPlacingHands;
    }
    const bool isFree = !isSold && !isQuestReward;
    if (!isFree) record["ModelGroupId"] = AddModelGroupWithPrice(look);
    AddRecord("Models", "ModelId", look.definedAt, record);
  }

  // Adds a group that contains only one model, because the museum stores in groups of models how the player
  // pays for them. Returns the id of the group.
  int AddModelGroupWithPrice(const ObjectAppearance& look) {
    const int groupId = MakeRecordIdFromName(look.name);
    const bool isQuestReward = look.questRewardId != 0;
    AddRecord("ModelsGroups", "GroupId", look.definedAt,
              {{"GroupId", groupId},
               {"Name", look.name},
               {"Currency", isQuestReward ? paidByQuest : paidInCoins},
               {"Price", look.priceInCoins}});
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
    Json placements = Json::array();
    for (const ObjectAppearance& appearance : object.looks)
      placements.push_back(RecordOfAppearance(name, object, appearance));
    AddRecord("Objects", "ObjectId", object.definedAt,
              {{"ObjectId", MakeRecordIdFromName(name)},
               {"RoomId", room.roomId},
               {"EngineId", object.buildingPartName},
               {"Name", name},
               {"Position", FloorPosition(room, position)},
               {"Placements", placements}});
  }

  // Returns the record of one look (appearance) of an object. In the game's database, a look is called a
  // placement.
  Json RecordOfAppearance(const std::string& objectName, const RoomObject& object,
                          const ObjectAppearance& look) const {
    const bool canPlayerSelectLook = object.offersChoice && look.isOffered && !object.IsInitialLook(look);
    Json record{{"Name", look.name.substr(look.name.rfind('/') + 1)},
                {"PlacementId", MakeRecordIdFromName(objectName + " " + look.name)},
                {"ObjectId", MakeRecordIdFromName(objectName)},
                {"ModelId", ModelIdOf(look)},
                {"Transition", look.transition},
                {"Animation", AnimationOf(look)},
                {"Selectable", canPlayerSelectLook}};
    if (!look.drawingFile.empty()) {
      record["TextureRepeat"] = ToJson(TextureRepeatsPerTile(object, look));
    } else if (!look.model.empty()) {
      AddWalkableAreaAndDrawOrder(object, look, record);
    }
    return record;
  }

  // A look with effects, such as flames, has an animation of its own, which creates the effects. It has the
  // same name as the look.
  static const std::string& AnimationOf(const ObjectAppearance& look) {
    return look.effects.empty() ? look.animation : look.name;
  }

  vec2 TextureRepeatsPerTile(const RoomObject& object, const ObjectAppearance& look) const {
    const bool isWallpaper = object.buildingPartName.starts_with("wall");
    const vec2 repeatsPerTile = 1.f / objectMeasurements_.floorTilesPerDrawing.at(look.name);
    return isWallpaper ? vec2(repeatsPerTile.x, 1) : repeatsPerTile;
  }

  void AddWalkableAreaAndDrawOrder(const RoomObject& object, const ObjectAppearance& look,
                                   Json& record) const {
    const bool isHanging = objectMeasurements_.modelBounds.at(look.name).IsAboveFloor();
    const bool isBelowCharacters = object.isFlat || look.isWalkedOn;
    record["Walkable"] = isBelowCharacters || isHanging;
    record["NavScale"] = ToJson(objectMeasurements_.unwalkableFractionsOfWidthAndDepth.at(look.name));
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
  // The first is in front of the object, far enough away for the largest of its looks (appearances). The
  // second is beside the first one on the screen and farther from the object, so that neither character hides
  // it.
  void AddWaypointsForTwoCharactersAt(const RoomObject& object, const RoomContents& room) {
    const vec2 east(1, 0), north(0, 1), rightOnScreen(viewRight.x, viewRight.z);
    const bool facesWest = object.turnDegrees < -45;  // otherwise the object faces south
    const vec2 frontToBack = facesWest ? east : north;
    const vec2 awayFromObjectOnScreen = facesWest ? -rightOnScreen : rightOnScreen;
    const float distanceInFront = MetresToFront(object, facesWest) + metresToObject;
    const vec2 positionOfFirstCharacter = AddWaypointUnlessDefined(
        room, object, object.name, object.positions[0] - frontToBack * distanceInFront);
    AddWaypointUnlessDefined(room, object, object.name + "-side",
                             positionOfFirstCharacter + awayFromObjectOnScreen * metresBetweenCharacters);
  }

  // Returns the position of the waypoint, which differs from `usualPosition` if the file of the room defines
  // it.
  vec2 AddWaypointUnlessDefined(const RoomContents& room, const RoomObject& object, const std::string& name,
                                vec2 usualPosition) {
    const auto defined = std::ranges::find(room.waypoints, name, &Waypoint::name);
    if (defined != room.waypoints.end()) return defined->position;
    AddWaypoint(room, {object.definedAt, name, usualPosition});
    return usualPosition;
  }

  // Returns the distance from the object's position to its front, for the look that extends farthest.
  float MetresToFront(const RoomObject& object, bool facesWest) const {
    float metres = 0;
    for (const ObjectAppearance& look : object.looks) {
      if (look.model.empty()) continue;
      const vec3 southWestCorner = objectMeasurements_.modelBounds.at(look.name).low;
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

int PaintedPictureIdOf(const ObjectAppearance& look) {
  return MakeRecordIdFromName(look.name + ".png");
}

int MeshIdOf(const ObjectAppearance& look) {
  return MakeRecordIdFromName(look.name + ".vtm");
}

Json MakeDatabaseRecords(const std::vector<RoomContents>& rooms, const ObjectMeasurements& measurements) {
  RecordWriter writer(measurements);
  for (const RoomContents& room : rooms) writer.AddRoom(room);
  return writer.Records();
}

}  // namespace ContentBuilder
