#pragma once

#include "story/StoryCompilerState.h"

namespace ContentBuilder::Story {

// Adds a character with its name, moods, portraits, animations and gestures.
void AddCharacter(StoryEntry characterEntry, StoryCompilerState& state);

// Chooses the two portraits that appear to the left and right of each spoken line. When a third character
// begins to speak, the portrait of the previous speaker usually stays, and the other one is replaced. The
// listener's portrait looks neutral, unless the spoken line affects the listener, or an earlier mood of the
// listener lasts.
class Conversation {
 public:
  // Compiles a spoken line such as "voru happy: Hello!", but doesn't set its SequenceItemId.
  DialogueSlideDefinition CompileSpokenLine(ScriptLine spokenLine, StoryCompilerState& state);
  // Removes the portrait of a character who leaves.
  void RemovePortraitOf(const std::string& characterName);

 private:
  struct Portrait {
    std::string characterName;
    CharacterId character;
    int portraitNumber = 0;  // number among all portraits of the character, from 1
    bool keepsMood = false;  // the mood remains while the other character speaks neutral lines

    bool IsEmpty() const { return character == 0; }
  };
  static constexpr int kLeft = 0, kRight = 1;

  static int OppositeSideOfScreen(int side) { return kLeft + kRight - side; }
  static Portrait FirstPortraitOfMood(const std::string& characterName, const std::string& mood,
                                      const SymbolTable& symbols);
  static Portrait ChoosePortraitOfMood(const std::string& characterName, const std::string& mood,
                                       StoryCompilerState& state);
  // `addressee` is the value of the line's option "to", if it has one.
  void UpdatePortraits(const Portrait& speakerPortrait, const std::string& mood, const std::string& text,
                       std::optional<std::string> addressee, const SymbolTable& symbols);
  int ChooseScreenSideOfSpeaker(CharacterId speaker, CharacterId listener) const;
  int ChooseScreenSideOfNewSpeaker(CharacterId speaker, CharacterId listener) const;
  DialogueSlideDefinition MakeSlideWithPortraits(const std::string& text) const;

  std::array<Portrait, 2> portraits_;  // the one at index kLeft and the one at index kRight
  int talkingSide_ = kLeft;
};

}  // namespace ContentBuilder::Story
