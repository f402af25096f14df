#pragma once

#include "story/Manuscript.h"

namespace ContentBuilder::Story {

// All texts of the story with their translations. The game looks up a translation by the English text, so
// each English text can have only one translation for each language.
class Phrasebook {
 public:
  // Adds a text and returns its English version. The translations can be left out if the same English text
  // was added before.
  std::string Enter(const Text& text);

  // Returns all texts and translations as a CSV table for the game.
  std::string Table() const;

 private:
  std::map<std::string, Text> byEnglish_;
};

}  // namespace ContentBuilder::Story
