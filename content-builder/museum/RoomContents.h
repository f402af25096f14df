#pragma once

#include <filesystem>
#include <optional>

#include "scenes/Grid.h"
#include "scenes/Plan.h"

namespace ContentBuilder {

// Something that moves or shines on a piece of furniture, such as a flame. The name is that of a template in
// templates/museum/effects.
struct Effect {
  std::string name;
  vec3 place{};  // in the game's coordinates, relative to the object
};

// One of the appearances of an object. It has a model, or a drawing that is repeated over a floor or a wall.
// If it has neither, the object is invisible.
struct Look {
  std::string where;  // file and line that define the look
  std::string name;   // such as "lobby/bench/velvet"
  Plan model;         // includes the materials and parts that the room's file defines
  std::filesystem::path drawing;
  std::string transition, animation;  // names in museum/furnisher.json
  std::vector<Effect> effects;
  bool isWalkedOn = false, isOffered = true;
  float detail = 1;
  // Height of the front edge of an open container, which hides characters inside it only up to there.
  float rim = 0;
  int price = 0;  // in coins
  int prize = 0;  // number with which a quest names this look as its reward, or 0

  bool IsNothing() const { return model.empty() && drawing.empty(); }
};

// A piece of furniture, a decoration, the walls or the floor of a room. Positions are the distances to the
// east and to the north in the museum.
struct RoomObject {
  std::string where;
  std::string name;          // such as "lobby/bench"
  std::string surface;       // for walls and floors: a name such as "wall-group-0"; empty for furniture
  std::vector<vec2> places;  // several places mean a group of objects, which all have the same look
  std::vector<Look> looks;
  float turn = 0;
  bool isDecoration = false, offersChoice = false, isFlat = false;
};

struct Waypoint {
  std::string where, name;
  vec2 place{};
};

// Everything that the file of a room defines. content/museum/README.md describes its format.
struct RoomContents {
  std::string roomId;
  float height = 0;  // height of the floor
  std::string pack;  // download that contains the room's pictures; empty if they are part of the game
  int packVersion = 0;
  std::vector<RoomObject> objects;
  std::vector<Waypoint> waypoints;
  std::vector<Look> props;     // painted models that templates can show and move
  std::vector<Look> textures;  // drawings that templates can use
};

// Reads the text of museum/rooms/<name>.room. Throws an exception with the file and line if the text contains
// an error.
RoomContents ReadRoomFile(const std::filesystem::path& content, const std::string& name,
                          const std::string& text);

}  // namespace ContentBuilder
