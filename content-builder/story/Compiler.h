#pragma once

#include "museum/data/content/RenoJsonContainer.h"
#include "museum/world/characters/acting/Acts.h"

namespace ContentBuilder::Story {

struct SourceFile {
  std::string name, text;
};

// A file of the content that is to be copied to where the game looks for its asset.
struct BuiltInFile {
  std::string place;  // of the line that names it
  std::string source, target;
};

// A piece of furniture. Of a group, it is the one where people meet.
struct Thing {
  Engine::Box box;  // the room that it takes, whatever its look
  // Where it is painted, in tiles as InPicture() tells them: as it is found, and in all of its later looks.
  Engine::Rect found, restored;
  std::vector<Engine::Vec3> workplaces;  // beside and behind it, where one is seen at it
};

// What the builder has found out about the museum before it reads the story.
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

struct CompiledStory {
  Vantorel::Museum::RenoJsonContainer content;
  std::string translations;  // a table with commas
  std::vector<BuiltInFile> builtIn;
  std::vector<std::string> mistakes;  // each begins with file and line; with any, the rest is of no use
};

// Completes the records of the rooms with the story that the files tell, in their order.
// content/museum/story/README.md explains what they may say.
CompiledStory Compile(const std::vector<SourceFile>& files, Vantorel::Museum::RenoJsonContainer rooms,
                      Ground ground);

}  // namespace ContentBuilder::Story
