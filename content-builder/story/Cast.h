#pragma once

#include "story/Draft.h"

namespace ContentBuilder::Story {

// Enters a "character" with her moods, their portraits and her animations.
void AddCharacter(Passage passage, Draft& draft);

// The two portraits beside the words. Whoever speaks next takes the place of the one who has been silent for
// longer. A listener looks calm, unless the words move her.
class Conversation {
 public:
  // "voru happy: Hello!" as all of a slide but its SequenceItemId.
  DialogueSlideDefinition Say(Line line, Draft& draft);
  // Takes away the portrait of somebody who leaves.
  void Leave(const std::string& who);

 private:
  struct Portrait {
    std::string who;
    CharacterId character;
    int mood = 0;
    bool isTouched = false;  // by a mood that lasts through ordinary words
  };
  static constexpr int kLeft = 0, kRight = 1;

  static int Opposite(int side) { return kLeft + kRight - side; }
  static Portrait PortraitOf(const std::string& who, const std::string& mood, const Glossary& glossary);
  static int PoseFor(const std::string& who, const std::string& mood, Draft& draft);
  int SideOf(CharacterId character, CharacterId listener) const;

  std::array<Portrait, 2> sides_;
  int talkingSide_ = kLeft;
};

}  // namespace ContentBuilder::Story
