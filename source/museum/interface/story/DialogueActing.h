#pragma once

#include "museum/data/content/SequenceRecords.h"
#include "museum/world/characters/CharacterInstance.h"

namespace Vantorel::Museum {

class WorldCharacterManager;

// Lets the 3D characters in the museum act while the story's dialogue is shown: speaker and listener turn to
// each other, the speaker gestures, and all who hear the line react to it, one after the other.
class DialogueActing {
 public:
  void ActSpokenLine(const DialogueSlideDefinition& line, WorldCharacterManager& characters);

  // Call this in each frame, also between two lines, because the characters continue to react.
  void Update(bool isLineOnScreen);

  // Ends the conversation. The characters return to their usual behaviour.
  void EndConversation();

 private:
  void ReactToLine(const DialogueSlideDefinition& line, WorldCharacterManager& characters);
  // Returns a random reaction, if possible not one of the last two that it has returned.
  std::string PickReaction(std::span<const std::string> reactions);
  void TurnHeadsToEachOther(const DialogueSlideDefinition& line, WorldCharacterManager& characters);
  void BeginSpeaking(const DialogueSlideDefinition& line, WorldCharacterManager& characters);
  // Begins the gesture for the latest spoken line, if it has not begun yet and the speaker is not walking.
  void BeginSpeakerGestureIfDue();

  struct Participant {
    Engine::Ref<CharacterInstance> character;
    std::span<const std::string> reactions;  // reactions that fit the character's mood
    double nextReactionTime = 0;             // earliest time of the next reaction
    std::string firstReaction;               // if it is empty, one of `reactions` is played
  };

  Engine::Ref<WorldCharacterManager> characters_;
  Engine::Ref<CharacterInstance> speaker_;  // the speaker of the latest line
  std::string gesture_;                     // the latest gesture, which may belong to an earlier line
  bool isGestureDue_ = false;
  std::vector<Participant> participants_;
  std::array<std::string, 2> lastReactions_;
};

}  // namespace Vantorel::Museum
