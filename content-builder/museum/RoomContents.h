#pragma once

#include <filesystem>
#include <optional>

#include "scenes/Grid.h"
#include "scenes/RoomScript.h"

namespace ContentBuilder {

// Something that moves or shines on a piece of furniture, such as a flame. The name is that of a template in
// templates/museum/effects.
struct Effect {
  std::string name;
  vec3 position{};  // in metres from the object: to the east, up and to the north
};

// One of the designs between which an object can change, such as a broken or a velvet bench. It has a model,
// or a drawing that is repeated over a floor or a wall. If it has neither, the object is invisible.
struct ObjectDesign {
  std::string definedAt;  // file and line
  std::string name;       // such as "lobby/bench/velvet"
  RoomScript model;       // includes the materials and parts that the room's file defines
  std::filesystem::path drawingFile;
  std::string transition, animation;  // names in museum/furnisher.json
  std::vector<Effect> effects;
  bool isWalkedOn = false, isOffered = true;
  float resolutionFactor = 1;  // multiplies the usual number of pixels in each direction
  // For an open container, such as a crate: the height of its front edge. A character inside the container is
  // hidden only up to this height. For other objects: 0.
  float rimHeight = 0;
  int priceInCoins = 0;
  int questRewardId = 0;  // id that quests use if they give this design as a reward, or 0

  bool IsInvisible() const { return model.empty() && drawingFile.empty(); }
};

// A piece of furniture, a decoration, the walls or the floor of a room. Positions are the distances to the
// east and to the north in the museum.
struct RoomObject {
  std::string definedAt;
  std::string name;              // such as "lobby/bench"
  std::string buildingPartName;  // name of the wall or floor, such as "wall-group-0"; empty for furniture
  std::vector<vec2> positions;   // several positions mean a group of objects, which all have the same design
  std::vector<ObjectDesign> designs;
  float turnDegrees = 0;
  bool isDecoration = false, offersChoice = false, isFlat = false;

  // Returns whether this is the design that the object has at first. For furniture, this is usually the
  // ruined design.
  bool IsInitialDesign(const ObjectDesign& design) const { return &design == &designs.front(); }
};

struct Waypoint {
  std::string definedAt, name;
  vec2 position{};
};

// Everything that the file of a room defines. content/museum/README.md describes its format.
struct RoomContents {
  std::string roomId;
  float floorHeight = 0;
  std::string downloadPack;  // download with most of the room's pictures; empty if there is none
  int packVersion = 0;
  std::vector<RoomObject> objects;
  std::vector<Waypoint> waypoints;
  // Models of things that are not furniture, such as a car. The room's file defines them in lines that begin
  // with "prop". The game shows only a painted picture of each model. For this, the build makes a template, a
  // reusable tree of nodes. Other templates can contain it and move it.
  std::vector<ObjectDesign> movableModels;
  std::vector<ObjectDesign> textures;  // drawings that templates can use
};

// Reads the text of museum/rooms/<name>.room. Throws an exception with the file and line if the text contains
// an error. Errors in the shapes of a model are found later, by RoomBuilder.
RoomContents ReadRoomFile(const std::filesystem::path& content, const std::string& name,
                          const std::string& text);

}  // namespace ContentBuilder
