#pragma once

#include <filesystem>
#include <optional>

#include "scenes/Grid.h"
#include "scenes/Plan.h"

namespace ContentBuilder {

// Something that moves or shines on a look: one of templates/museum/effects.
struct Effect {
  std::string name;
  vec3 place{};  // in the game, from the thing's own
};

// One of the ways in which a thing can look: a model, a drawing that repeats, or, with neither, nothing.
struct Look {
  std::string where;  // file and line
  std::string name;   // "lobby/bench/velvet"
  Plan model;         // complete, with the room's materials and parts
  std::filesystem::path drawing;
  std::string transition, animation;  // of museum/furnisher.json
  std::vector<Effect> effects;
  bool isWalkedOn = false, isOffered = true;
  float detail = 1;
  float rim = 0;  // above which all that is in it can be seen
  int price = 0;  // in coins
  int prize = 0;  // the id by which a quest gives it

  bool IsNothing() const { return model.empty() && drawing.empty(); }
};

// Furniture, decoration, wallpaper or flooring. Places are east and north in the world.
struct Furnishing {
  std::string where;
  std::string name;          // "lobby/bench"
  std::string surface;       // "wall-group-0" or the like, for what covers one
  std::vector<vec2> places;  // at several it is a group, which changes as one
  std::vector<Look> looks;
  float turn = 0;
  bool isDecoration = false, offersChoice = false, isFlat = false;
};

struct Waypoint {
  std::string where, name;
  vec2 place{};
};

// All that a room's file lists. content/museum/README.md describes the form.
struct Inventory {
  std::string roomId;
  float height = 0;  // of its ground
  std::string pack;  // that its sheet comes in, unless it is built in
  int packVersion = 0;
  std::vector<Furnishing> things;
  std::vector<Waypoint> waypoints;
  std::vector<Look> props;     // models that templates move about
  std::vector<Look> textures;  // drawings that templates name
};

// Reads the text of museum/rooms/<name>.room. Mistakes are thrown with file and line.
Inventory ReadInventory(const std::filesystem::path& content, const std::string& name,
                        const std::string& text);

}  // namespace ContentBuilder
