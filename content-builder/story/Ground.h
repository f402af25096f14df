#pragma once

#include "museum/data/content/RenoJsonContainer.h"
#include "museum/world/characters/acting/Acts.h"

// What the builder finds out about the museum before it reads the story.
namespace ContentBuilder::Story {

// A piece of furniture. Of a group, it is the one where people meet.
struct Thing {
  Engine::Box box;  // the room that it takes, whatever its look
  // Where it is painted, in tiles as ScreenOffset() tells them: as it is found, and in all of its later
  // looks.
  Engine::Rect found, restored;
  std::vector<Engine::Vec3> workplaces;  // beside and behind it, where one is seen at it
};

struct Ground {
  // Waypoints to which nobody can walk, and where people or a cat can't be seen, each with the reason:
  // "'lobby/desk' has look 1".
  std::map<std::string, std::string> blocked, hidesPeople, hidesCats;
  std::map<std::string, Thing> things;
  std::vector<Engine::Box> rooms;
  float closest = 3.4f, farthest = 13;                  // half the height of the picture, in tiles
  std::map<std::string, Vantorel::Museum::Work> works;  // that people do to furniture

  // None for floors and walls.
  const Thing* FindThing(const std::string& name) const;
};

// All but the works. Puts up the building as the game does and furnishes it with each look in turn. From one
// waypoint it tries the way to every other, and from the camera the sight of who stands there.
Ground Survey(const Vantorel::Museum::RenoJsonContainer& rooms);

// Makes one of the museum's people as the game does, and finds which of her acts are done to furniture. What
// is wrong with her, with a mood or with what furniture asks of her is a mistake.
std::map<std::string, Vantorel::Museum::Work> FindWorks(std::vector<std::string>& mistakes);

// The object where people meet, which stands for the whole group.
const Vantorel::Museum::ObjectDefinition* OneOf(const Vantorel::Museum::ObjectGroupDefinition& group,
                                                const Vantorel::Museum::RenoJsonContainer& rooms);

}  // namespace ContentBuilder::Story
