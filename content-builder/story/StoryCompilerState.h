#pragma once

#include <set>

#include "story/Compiler.h"
#include "story/SymbolTable.h"
#include "story/TranslationTable.h"

namespace ContentBuilder::Story {

using namespace Vantorel::Museum;

// Everything that has been compiled so far, and what the compiler has to remember from one script to the
// next.
struct StoryCompilerState {
  RenoJsonContainer content;
  MuseumMeasurements museum;
  std::vector<FileToCopy> filesToCopy;
  SymbolTable symbols;
  TranslationTable translations;
  MistakeList mistakes;
  // Placeholders for names that the player chooses, such as "{character.cat.name}" for the name of the cat. A
  // placeholder is added when the script asks the player for this name.
  std::set<std::string> namesAskedFor;
  std::set<std::string> smallCharacters;  // characters no taller than a cat
  // Furniture, floors and walls that have been repaired or replaced, so they no longer look like a ruin.
  std::set<std::string> repairedObjects;
  // Some characters have two portraits for a mood, which alternate. True if the first of the two was used for
  // the latest spoken line in this mood. The keys consist of character and mood, such as "voru thinking".
  std::map<std::string, bool> wasFirstPortraitUsed;
  // The gestures that suit a character in a mood. The keys consist of character and mood, such as "voru sad".
  std::map<std::string, std::vector<std::string>> gestures;
  // For each gesture, the number of the spoken line that used it last.
  std::map<std::string, size_t> lastUseOfGesture;
};

}  // namespace ContentBuilder::Story
