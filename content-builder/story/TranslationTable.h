#pragma once

#include "story/StoryParser.h"

namespace ContentBuilder::Story {

// All texts of the story with their translations. The game looks up a translation by the English text, so
// each English text can have only one translation for each language.
class TranslationTable {
 public:
  // Adds a text and returns its English version. The translations can be left out if the same English text
  // was added before.
  std::string Add(const Text& text);

  // Returns all texts and translations as a CSV table for the game.
  std::string ToCsv() const;

 private:
  std::map<std::string, Text> byEnglish_;
};

}  // namespace ContentBuilder::Story
