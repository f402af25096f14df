#pragma once

#include "story/MuseumMeasurements.h"

namespace ContentBuilder::Story {

struct SourceFile {
  std::string name, text;
};

// A picture, sound, film or subtitle file that has to be copied to the place where the game looks for it.
struct FileToCopy {
  std::string location;  // the line of the story that needs this file, such as "assets.story:12"
  std::string source, target;
};

struct CompiledStory {
  Vantorel::Museum::RenoJsonContainer content;
  std::string translations;  // CSV table
  std::vector<FileToCopy> filesToCopy;
  // Usually with file and line. If there are any mistakes, the other fields may be incomplete.
  std::vector<std::string> mistakes;
};

// Compiles the story and adds it to the records of the rooms. The order of the files matters. Their format is
// described in content/museum/story/README.md.
CompiledStory Compile(const std::vector<SourceFile>& files, Vantorel::Museum::RenoJsonContainer rooms,
                      MuseumMeasurements measurements);

}  // namespace ContentBuilder::Story
