#pragma once

#include "story/Manuscript.h"

namespace ContentBuilder::Story {

// The story's texts with their translations. The game finds those by the English, so each has but one set.
class Phrasebook {
 public:
  // Gives the English. A text that was entered before needs no translations again.
  std::string Enter(const Text& text);

  // As the game reads it.
  std::string Table() const;

 private:
  std::map<std::string, Text> byEnglish_;
};

}  // namespace ContentBuilder::Story
