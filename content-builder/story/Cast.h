#pragma once

#include "story/Draft.h"

namespace ContentBuilder::Story {

// Adds a character with its name, moods, portraits, animations and gestures.
void AddCharacter(Passage passage, Draft& draft);

// Chooses the two portraits that appear to the left and right of each spoken line. A new speaker usually
// replaces the character who didn't speak last. The listener's portrait looks neutral, unless the spoken line
// affects the listener.
class Conversation {
 public:
  // Compiles a spoken line such as "voru happy: Hello!", but doesn't set its SequenceItemId.
  DialogueSlideDefinition Say(Line line, Draft& draft);
  // Removes the portrait of a character who leaves.
  void Leave(const std::string& who);

 private:
  struct Portrait {
    std::string who;
    CharacterId character;
    int mood = 0;
    bool isTouched = false;  // the mood remains while the other character speaks neutral lines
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
