#pragma once

#include "museum/data/content/SequenceRecords.h"
#include "museum/world/characters/CharacterInstance.h"

namespace Vantorel::Museum {

class WorldCharacterManager;

// Has the figures in the museum act the story's lines, one after the other: they turn to each other, the
// speaker talks with her hands, and all who hear her take it in their own way and time.
class SlideActing {
 public:
  void Play(const DialogueSlideDefinition& slide, WorldCharacterManager& characters);

  // They go on with their own lives.
  void End();

 private:
  void Listen(const DialogueSlideDefinition& slide, WorldCharacterManager& characters);
  void Talk(const DialogueSlideDefinition& slide, WorldCharacterManager& characters);

  Engine::Ref<WorldCharacterManager> cast_;
  Engine::Ref<CharacterInstance> speaker_;  // of the last line
  std::string gesture_;                     // that went with it
};

}  // namespace Vantorel::Museum
