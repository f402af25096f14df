#pragma once

#include "story/StoryParser.h"

namespace ContentBuilder::Story {

// All texts of the story with their translations. The game looks up a translation by the English text, so
// each English text can have only one translation for each language.
class TranslationTable {
 public:
  using EnglishTextAsKey = std::string;

  // Adds a text and returns its English version. The translations can be left out if the same English text
  // was added before.
  EnglishTextAsKey Add(const Text& textWithTranslations);

  // Returns all texts and translations as a CSV table for the game.
  std::string ToCsv() const;

 private:
  std::map<EnglishTextAsKey, Text> textsByEnglish_;
};

}  // namespace ContentBuilder::Story
