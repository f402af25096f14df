#pragma once

#include <set>

#include "story/Compiler.h"
#include "story/Glossary.h"
#include "story/Phrasebook.h"

namespace ContentBuilder::Story {

using namespace Vantorel::Museum;

// What has been made of the story so far.
struct Draft {
  RenoJsonContainer content;
  Ground ground;
  std::vector<BuiltInFile> builtIn;
  Glossary glossary;
  Phrasebook phrasebook;
  Proofreader proofreader;
  std::set<std::string> namesGiven;  // those for which the player has been asked, as "{character.cat.name}"
  std::set<std::string> small;       // characters no taller than a cat
  std::set<std::string> restored;    // things that have been given another look
  std::map<std::string, bool>
      posed;  // by "voru thinking": whether she showed the first of two portraits last
  std::map<std::string, std::vector<std::string>> gestures;  // by "voru thinking": those that suit her then
  std::map<std::string, size_t> gestured;  // by gesture: the line in which somebody last made it
};

}  // namespace ContentBuilder::Story
