#pragma once

#include "museum/data/content/RenoJsonContainer.h"
#include "museum/world/characters/acting/Acts.h"

// Measurements of the furnished museum: where characters can walk, work and be seen. The program
// story-builder makes them before it compiles the story.
namespace ContentBuilder::Story {

// The size of a piece of furniture, and the places from which characters can work at it. Furniture has
// several designs: it is found as a ruin, and repaired by the player. Furniture without a ruined design is
// found as an empty place.
struct Furniture {
  Engine::Box box;  // space that contains the furniture in each of its designs
  // Bounding rectangles of the furniture's pictures on the screen, in the first design and in all later
  // designs. The unit is a floor tile, and ScreenOffset() converts positions in the museum to these
  // coordinates.
  Engine::Rect screenOutlineBeforeRepair, screenOutlineAfterRepair;
  std::vector<Engine::Vec3> workerPositions;  // places near it where a character who works is visible
};

// The measurements of the museum.
struct MuseumMeasurements {
  // Waypoints to which characters can't walk, and waypoints where furniture hides a person or a cat. The
  // value tells which furniture is in the way, and in which of its numbered designs, such as "'lobby/desk'
  // has look 1".
  std::map<std::string, std::string> unreachableWaypoints, waypointsHidingPeople, waypointsHidingCats;
  std::map<std::string, Furniture> furniture;
  std::vector<Engine::Box> rooms;
  // The size of a shot is half the height of the camera's view, in tiles. These are the sizes when the camera
  // is zoomed in or out completely.
  float shotSizeZoomedIn = 3.4f, shotSizeZoomedOut = 13;
  // Animations in which a character works on furniture, such as "Sweep".
  std::map<std::string, Vantorel::Museum::Work> animationsOfWorkingCharacters;

  // Returns null for floors and walls.
  const Furniture* FindFurniture(const std::string& name) const;
};

// Creates the museum as the game does, and measures it. Gives all furniture its first design, then its second
// one and so on. Each time, checks which waypoints can be reached on foot, and where furniture hides a
// character from the camera. The field `animationsOfWorkingCharacters` of the result is empty, because
// LoadAndCheckAnimationsOfWorkingCharacters fills it.
MuseumMeasurements MeasureRoomsAndFurniture(const Vantorel::Museum::RenoJsonContainer& records);

// Returns the animations in which characters work on furniture, such as "Sweep", with their settings. Adds an
// error to `mistakes` for each wrong name or setting that it finds in person.json, moods.json and
// furnisher.json.
std::map<std::string, Vantorel::Museum::Work> LoadAndCheckAnimationsOfWorkingCharacters(
    std::vector<std::string>& mistakes);

// Some script methods need a single object, but scripts can also call them with the name of a group of
// objects. Returns the object of the group that is then used. It is the one nearest to the waypoint with the
// group's name, at which characters meet.
const Vantorel::Museum::ObjectDefinition* SingleObjectOfGroup(
    const Vantorel::Museum::ObjectGroupDefinition& group, const Vantorel::Museum::RenoJsonContainer& records);

}  // namespace ContentBuilder::Story
