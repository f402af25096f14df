#pragma once

#include "museum/data/content/RenoJsonContainer.h"
#include "museum/world/characters/acting/Acts.h"

// Measurements of the furnished museum: where characters can walk, work and be seen. The program
// story-builder makes them before it compiles the story.
namespace ContentBuilder::Story {

// A piece of furniture. For a group of objects, it is the one at which characters meet.
struct Furniture {
  Engine::Box box;  // space that contains the object in each of its looks
  // Outline of the painted furniture on the screen, in tiles and in the coordinates of ScreenOffset().
  // `found` is for the first look, and `restored` contains all later looks.
  Engine::Rect found, restored;
  std::vector<Engine::Vec3> workplaces;  // places near it where a character who works is visible
};

// The measurements of the museum.
struct MuseumSurvey {
  // Waypoints to which characters can't walk, and waypoints where furniture hides a person or a cat. The
  // value is the reason, such as "'lobby/desk' has look 1".
  std::map<std::string, std::string> unreachable, peopleHiddenAt, catsHiddenAt;
  std::map<std::string, Furniture> furniture;
  std::vector<Engine::Box> rooms;
  // Half the height of the camera's view in tiles, when zoomed in or out completely.
  float closest = 3.4f, farthest = 13;
  // Acts that characters do to furniture, such as sweeping.
  std::map<std::string, Vantorel::Museum::Work> works;

  // Returns null for floors and walls.
  const Furniture* FindFurniture(const std::string& name) const;
};

// Returns all measurements except `works`. Creates the museum as the game does and furnishes it with each
// look in turn. Then checks which waypoints can be reached on foot, and where furniture hides a character
// from the camera.
MuseumSurvey SurveyMuseum(const Vantorel::Museum::RenoJsonContainer& rooms);

// Creates a character as the game does, and returns the acts that it does to furniture. Adds an error to
// `mistakes` for each wrong name or setting that it finds in person.json, moods.json and furnisher.json.
std::map<std::string, Vantorel::Museum::Work> FindFurnitureWork(std::vector<std::string>& mistakes);

// Returns the object of a group at which characters meet. It represents the group where a single object is
// needed.
const Vantorel::Museum::ObjectDefinition* RepresentativeOf(
    const Vantorel::Museum::ObjectGroupDefinition& group, const Vantorel::Museum::RenoJsonContainer& rooms);

}  // namespace ContentBuilder::Story
