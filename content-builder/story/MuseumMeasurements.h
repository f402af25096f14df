#pragma once

#include "museum/data/content/RenoJsonContainer.h"
#include "museum/world/characters/acting/Acts.h"

// Measurements of the furnished museum: where characters can walk, work and be seen. The program
// story-builder makes them before it compiles the story.
namespace ContentBuilder::Story {

// The size of a piece of furniture, and the places from which characters can work at it. Furniture has
// several designs, the forms in which it can appear. The first design is usually a ruin, and sometimes
// invisible. The later designs appear after the repair.
struct Furniture {
  Engine::Box box;  // space that contains the furniture in each of its designs
  // Bounding rectangles of the furniture's pictures on the screen, in the first design and in all later
  // designs. The unit is a floor tile, and ScreenOffset() converts positions in the museum to these
  // coordinates.
  Engine::Rect screenOutlineBeforeRepair, screenOutlineAfterRepair;
  // Places near the furniture where a character can work on it. No piece of furniture hides the character's
  // whole upper body there.
  std::vector<Engine::Vec3> workerPositions;
};

// Data about the museum for the story compiler, such as the sizes of rooms and furniture, and the places that
// characters can't reach.
struct MuseumMeasurements {
  // Waypoints that can't be reached because furniture blocks the way, and waypoints where furniture hides a
  // person or a cat. The keys are the names of the waypoints. Each value tells which piece of furniture is in
  // the way, and with which of its designs. For example, "'lobby/desk' has look 1" means the second design of
  // the desk, because the first one has the number 0.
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

// Returns the object that represents a group of objects. Scripts can name a group where a script method needs
// a single object, and the method then uses this one. It is the object nearest to the waypoint that has the
// same name as the group. Without such a waypoint, it is the first object of the group in `records`.
const Vantorel::Museum::ObjectDefinition* SingleObjectOfGroup(
    const Vantorel::Museum::ObjectGroupDefinition& group, const Vantorel::Museum::RenoJsonContainer& records);

}  // namespace ContentBuilder::Story
