#include "museum/Records.h"

#include <fmt/format.h>

#include "museum/Underpaint.h"
#include "museum/Vectors.h"
#include "scenes/Dice.h"

namespace ContentBuilder {

namespace {

constexpr int emptyModel = 157;
constexpr int firstHashedId = 10'000, hashedIds = 2'000'000'000;  // lower ids are assigned by hand
constexpr int paidByQuest = 0, paidInCoins = 1;
constexpr float elbowRoom = 0.9f, sideBySide = 1.5f;

Json OnFloor(const Inventory& room, vec2 place) {
  return ToJson(vec3(place.x, room.height, place.y));
}

// Creates the records of the rooms, one room after the other.
class Registrar {
 public:
  explicit Registrar(const Findings& findings) : findings_(findings) {
    const int nothing = IdOf("nothing");
    Add("Assets", "AssetId", "", {{"AssetId", nothing}, {"Type", "Image"}, {"Address", "empty.png"}});
    Add("Models", "ModelId", "", {{"ModelId", emptyModel}, {"Name", "nothing"}, {"TextureAssetId", nothing}});
  }

  void AddRoom(const Inventory& room) {
    const bool isWalkedIn = !room.waypoints.empty();
    for (const Waypoint& waypoint : room.waypoints) AddWaypoint(room, waypoint);
    for (const Furnishing& thing : room.things) {
      for (const Look& look : thing.looks) AddModel(look);
      AddObjects(room, thing);
      if (thing.surface.empty() && !thing.isDecoration && isWalkedIn) AddWorkplaces(room, thing);
    }
  }

  const Json& Records() const { return records_; }

 private:
  void Add(const std::string& list, const char* idField, const std::string& where, Json record) {
    const auto [first, isNew] = taken_.try_emplace({list, record.at(idField)}, where);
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
      model["Relief"] = findings_.reliefs.at(look.name);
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

  void AddObjects(const Inventory& room, const Furnishing& thing) {
    const bool isGroup = thing.places.size() > 1;
    std::vector<int> ids;
    for (const vec2 place : thing.places) {
      const std::string name = isGroup ? fmt::format("{}-{}", thing.name, ids.size() + 1) : thing.name;
      Json placements = Json::array();
      for (const Look& look : thing.looks) placements.push_back(PlacementOf(name, thing, look));
      Add("Objects", "ObjectId", thing.where,
          {{"ObjectId", ids.emplace_back(IdOf(name))},
           {"RoomId", room.roomId},
           {"EngineId", thing.surface},
           {"Name", name},
           {"Position", OnFloor(room, place)},
           {"Placements", placements}});
    }
    if (!isGroup || thing.isDecoration) return;
    Add("ObjectGroups", "ObjectGroupId", thing.where,
        {{"ObjectGroupId", IdOf(thing.name)}, {"Name", thing.name}, {"ObjectIds", ids}});
  }

  Json PlacementOf(const std::string& object, const Furnishing& thing, const Look& look) const {
    const bool isRuin = &look == &thing.looks.front();
    Json placement{{"Name", look.name.substr(look.name.rfind('/') + 1)},
                   {"PlacementId", IdOf(object + " " + look.name)},
                   {"ObjectId", IdOf(object)},
                   {"ModelId", ModelIdOf(look)},
                   {"Transition", look.transition},
                   {"Animation", look.effects.empty() ? look.animation : look.name},
                   {"Selectable", thing.offersChoice && !isRuin && look.isOffered}};
    if (!look.drawing.empty()) {
      const vec2 repeat = 1.f / findings_.tiles.at(look.name);
      placement["TextureRepeat"] = ToJson(thing.surface.starts_with("wall") ? vec2(repeat.x, 1) : repeat);
    } else if (!look.model.empty()) {
      const Extent& extent = findings_.extents.at(look.name);
      const bool isBelowPeople = thing.isFlat || look.isWalkedOn;
      placement["Walkable"] = isBelowPeople || extent.Hangs();
      placement["NavScale"] = ToJson(findings_.footprintShares.at(look.name));
      // The shadows of characters are drawn above flat objects, such as carpets, but below all others.
      placement["DrawOrder"] = isBelowPeople ? -2 : extent.Hangs() ? -1 : 0;
    }
    return placement;
  }

  void AddWaypoint(const Inventory& room, const Waypoint& waypoint) {
    Add("Waypoints", "WaypointId", waypoint.where,
        {{"WaypointId", IdOf(waypoint.name)},
         {"RoomId", room.roomId},
         {"Name", waypoint.name},
         {"Position", OnFloor(room, waypoint.place)}});
  }

  // Adds the two waypoints at which characters meet at an object, unless the file of the room defines them.
  // The first is in front of the object's largest look. The second is farther out in the direction across the
  // screen, so that neither character hides the object.
  void AddWorkplaces(const Inventory& room, const Furnishing& thing) {
    const auto settle = [&](const std::string& name, vec2 usual) {
      const auto given = std::ranges::find(room.waypoints, name, &Waypoint::name);
      if (given != room.waypoints.end()) return given->place;
      AddWaypoint(room, {thing.where, name, usual});
      return usual;
    };
    const bool facesWest = thing.turn < -45;
    float front = 0;
    for (const Look& look : thing.looks) {
      if (look.model.empty()) continue;
      const vec3 low = findings_.extents.at(look.name).low;
      front = std::max(front, facesWest ? -low.x : -low.z);
    }
    const vec2 first =
        settle(thing.name, thing.places[0] - (facesWest ? vec2(1, 0) : vec2(0, 1)) * (front + elbowRoom));
    settle(thing.name + "-side",
           first + vec2(viewRight.x, viewRight.z) * (facesWest ? -sideBySide : sideBySide));
  }

  const Findings& findings_;
  Json records_;
  // List and id of each record, with the file and line that defines it.
  std::map<std::pair<std::string, int>, std::string> taken_;
};

}  // namespace

int IdOf(const std::string& name) {
  return firstHashedId + static_cast<int>(Dice(name).Below(hashedIds));
}

int PictureIdOf(const Look& look) {
  return IdOf(look.name + ".png");
}

int MeshIdOf(const Look& look) {
  return IdOf(look.name + ".vtm");
}

Json RecordsOf(const std::vector<Inventory>& rooms, const Findings& findings) {
  Registrar registrar(findings);
  for (const Inventory& room : rooms) registrar.AddRoom(room);
  return registrar.Records();
}

}  // namespace ContentBuilder
