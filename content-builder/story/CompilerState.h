#pragma once

#include <set>

#include "story/Compiler.h"
#include "story/SymbolTable.h"
#include "story/TranslationTable.h"

namespace ContentBuilder::Story {

using namespace Vantorel::Museum;

// Everything that has been compiled so far, and what the compiler has to remember from one script to the
// next.
struct CompilerState {
  RenoJsonContainer content;
  MuseumSurvey survey;
  std::vector<FileToCopy> filesToCopy;
  SymbolTable symbols;
  TranslationTable translations;
  MistakeList mistakes;
  // Names for which the player has been asked, such as "{character.cat.name}".
  std::set<std::string> namesAskedFor;
  std::set<std::string> small;     // characters no taller than a cat
  std::set<std::string> restored;  // objects that no longer have their first look
  // Whether a character with two portraits for a mood has shown the first one last. The keys consist of
  // character and mood, such as "voru thinking".
  std::map<std::string, bool> hasShownFirstPortrait;
  // The gestures that suit a character in a mood, with the same keys.
  std::map<std::string, std::vector<std::string>> gestures;
  // For each gesture, the number of the spoken line that used it last.
  std::map<std::string, size_t> lastUseOfGesture;
};

}  // namespace ContentBuilder::Story
