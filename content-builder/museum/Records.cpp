#include "museum/Records.h"

#include <fmt/format.h>

#include "museum/FurnitureModel.h"
#include "museum/Vectors.h"
#include "scenes/RandomNumbers.h"

namespace ContentBuilder {

namespace {

constexpr int emptyModel = 157;
constexpr int firstHashedId = 10'000, hashedIds = 2'000'000'000;  // lower ids are assigned by hand
constexpr int paidByQuest = 0, paidInCoins = 1;
constexpr float distanceToObject = 0.9f, distanceBetweenCharacters = 1.5f;

Json FloorPosition(const RoomContents& room, vec2 place) {
  return ToJson(vec3(place.x, room.height, place.y));
}

// Creates the records of the rooms, one room after the other.
class RecordWriter {
 public:
  explicit RecordWriter(const LookMeasurements& measurements) : measurements_(measurements) {
    const int nothing = IdOf("nothing");
    Add("Assets", "AssetId", "", {{"AssetId", nothing}, {"Type", "Image"}, {"Address", "empty.png"}});
    Add("Models", "ModelId", "", {{"ModelId", emptyModel}, {"Name", "nothing"}, {"TextureAssetId", nothing}});
  }

  void AddRoom(const RoomContents& room) {
    const bool hasWaypoints = !room.waypoints.empty();
    for (const Waypoint& waypoint : room.waypoints) AddWaypoint(room, waypoint);
    for (const RoomObject& object : room.objects) {
      for (const Look& look : object.looks) AddModel(look);
      AddObjects(room, object);
      if (object.surface.empty() && !object.isDecoration && hasWaypoints) AddWorkplaces(room, object);
    }
  }

  const Json& Records() const { return records_; }

 private:
  void Add(const std::string& list, const char* idField, const std::string& where, Json record) {
    const auto [first, isNew] = definitions_.try_emplace({list, record.at(idField)}, where);
    if (!isNew)
      throw std::runtime_error(fmt::format("{}: the same name or prize is used in {}", where, first->second));
    records_[list].push_back(std::move(record));
  }

  static int ModelIdOf(const Look& look) {
    return look.IsNothing() ? emptyModel : look.prize ? look.prize : IdOf(look.name);
  }

  int AddAsset(const Look& look, int id, const char* type, const char* extension) {
    Add("Assets", "AssetId", look.where,
        {{"AssetId", id}, {"Type", type}, {"Address", look.name + extension}});
    return id;
  }

  void AddModel(const Look& look) {
    if (look.IsNothing()) return;
    Json model{{"ModelId", ModelIdOf(look)},
               {"Name", look.name},
               {"TextureAssetId", AddAsset(look, PictureIdOf(look), "Image", ".png")},
               {"QuestReward", look.prize != 0}};
    if (!look.model.empty()) {
      model["MeshAssetId"] = AddAsset(look, MeshIdOf(look), "Mesh", ".vtm");
      model["Relief"] = measurements_.reliefs.at(look.name);
    }
    if (look.price || look.prize) {
      model["ModelGroupId"] = IdOf(look.name);
      Add("ModelsGroups", "GroupId", look.where,
          {{"GroupId", IdOf(look.name)},
           {"Name", look.name},
           {"Currency", look.prize ? paidByQuest : paidInCoins},
           {"Price", look.price}});
    }
    Add("Models", "ModelId", look.where, model);
  }

  void AddObjects(const RoomContents& room, const RoomObject& object) {
    const bool isGroup = object.places.size() > 1;
    std::vector<int> ids;
    for (const vec2 place : object.places) {
      const std::string name = isGroup ? fmt::format("{}-{}", object.name, ids.size() + 1) : object.name;
      Json placements = Json::array();
      for (const Look& look : object.looks) placements.push_back(PlacementOf(name, object, look));
      Add("Objects", "ObjectId", object.where,
          {{"ObjectId", ids.emplace_back(IdOf(name))},
           {"RoomId", room.roomId},
           {"EngineId", object.surface},
           {"Name", name},
           {"Position", FloorPosition(room, place)},
           {"Placements", placements}});
    }
    if (!isGroup || object.isDecoration) return;
    Add("ObjectGroups", "ObjectGroupId", object.where,
        {{"ObjectGroupId", IdOf(object.name)}, {"Name", object.name}, {"ObjectIds", ids}});
  }

  Json PlacementOf(const std::string& objectName, const RoomObject& object, const Look& look) const {
    const bool isRuin = &look == &object.looks.front();
    Json placement{{"Name", look.name.substr(look.name.rfind('/') + 1)},
                   {"PlacementId", IdOf(objectName + " " + look.name)},
                   {"ObjectId", IdOf(objectName)},
                   {"ModelId", ModelIdOf(look)},
                   {"Transition", look.transition},
                   {"Animation", look.effects.empty() ? look.animation : look.name},
                   {"Selectable", object.offersChoice && !isRuin && look.isOffered}};
    if (!look.drawing.empty()) {
      const vec2 repeat = 1.f / measurements_.tiles.at(look.name);
      placement["TextureRepeat"] = ToJson(object.surface.starts_with("wall") ? vec2(repeat.x, 1) : repeat);
    } else if (!look.model.empty()) {
      const ModelBounds& bounds = measurements_.bounds.at(look.name);
      const bool isBelowCharacters = object.isFlat || look.isWalkedOn;
      placement["Walkable"] = isBelowCharacters || bounds.IsHanging();
      placement["NavScale"] = ToJson(measurements_.blockedFractions.at(look.name));
      // The shadows of characters are drawn above flat objects, such as carpets, but below all others.
      placement["DrawOrder"] = isBelowCharacters ? -2 : bounds.IsHanging() ? -1 : 0;
    }
    return placement;
  }

  void AddWaypoint(const RoomContents& room, const Waypoint& waypoint) {
    Add("Waypoints", "WaypointId", waypoint.where,
        {{"WaypointId", IdOf(waypoint.name)},
         {"RoomId", room.roomId},
         {"Name", waypoint.name},
         {"Position", FloorPosition(room, waypoint.place)}});
  }

  // Adds the two waypoints at which characters meet at an object, unless the file of the room defines them.
  // The first is in front of the object's largest look. The second is farther out in the direction across the
  // screen, so that neither character hides the object.
  void AddWorkplaces(const RoomContents& room, const RoomObject& object) {
    const auto addUnlessDefined = [&](const std::string& name, vec2 defaultPlace) {
      const auto defined = std::ranges::find(room.waypoints, name, &Waypoint::name);
      if (defined != room.waypoints.end()) return defined->place;
      AddWaypoint(room, {object.where, name, defaultPlace});
      return defaultPlace;
    };
    const bool facesWest = object.turn < -45;
    float front = 0;
    for (const Look& look : object.looks) {
      if (look.model.empty()) continue;
      const vec3 low = measurements_.bounds.at(look.name).low;
      front = std::max(front, facesWest ? -low.x : -low.z);
    }
    const vec2 first = addUnlessDefined(
        object.name, object.places[0] - (facesWest ? vec2(1, 0) : vec2(0, 1)) * (front + distanceToObject));
    addUnlessDefined(object.name + "-side",
                     first + vec2(viewRight.x, viewRight.z) *
                                 (facesWest ? -distanceBetweenCharacters : distanceBetweenCharacters));
  }

  const LookMeasurements& measurements_;
  Json records_;
  // List and id of each record, with the file and line that defines it.
  std::map<std::pair<std::string, int>, std::string> definitions_;
};

}  // namespace

int IdOf(const std::string& name) {
  return firstHashedId + static_cast<int>(RandomNumbers(name).IndexBelow(hashedIds));
}

int PictureIdOf(const Look& look) {
  return IdOf(look.name + ".png");
}

int MeshIdOf(const Look& look) {
  return IdOf(look.name + ".vtm");
}

Json RecordsOf(const std::vector<RoomContents>& rooms, const LookMeasurements& measurements) {
  RecordWriter writer(measurements);
  for (const RoomContents& room : rooms) writer.AddRoom(room);
  return writer.Records();
}

}  // namespace ContentBuilder
