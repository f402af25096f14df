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

// What the picture shows of a thing, in tiles as InPicture() tells them: as it is found, and in all of the
// looks that it is given later.
struct Outline {
  Engine::Rect found, restored;
};

// Which of the rooms' waypoints can't be walked to, and where people or a cat can't be seen, when
// "'lobby/desk' has look 1". And the room that the furniture takes, whatever its look,
// with the places beside and behind it from where one works at it in sight of the camera.
struct Ground {
  std::map<std::string, std::string> blocked, hidden, hidesSmall;
  std::map<std::string, Engine::Box> things;
  std::map<std::string, Outline> outlines;  // of those things that are painted
  std::vector<Engine::Box> rooms;
  float closest = 3.4f, farthest = 13;                          // half the height of the picture, in tiles
  std::map<std::string, std::vector<Engine::Vec3>> workplaces;  // by thing
  std::map<std::string, Vantorel::Museum::Work> works;          // that people do to furniture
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
