#pragma once

#include "story/Ground.h"

namespace ContentBuilder::Story {

struct SourceFile {
  std::string name, text;
};

// A file of the content that is to be copied to where the game looks for its asset.
struct BuiltInFile {
  std::string place;  // of the line that names it
  std::string source, target;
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
