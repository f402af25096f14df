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

  // All who take part go on answering to it, also between two lines. Call it each frame.
  void GoOn(bool isLineShown);

  // They go on with their own lives.
  void End();

 private:
  struct Participant {
    Engine::Ref<CharacterInstance> character;
    std::span<const std::string> answers;  // that suit how she feels
    double answersAt = 0;                  // or as soon as she is free
    std::string first;                     // or any of them
  };

  void Listen(const DialogueSlideDefinition& slide, WorldCharacterManager& characters);
  // One that nobody has just given.
  std::string PickFrom(std::span<const std::string> answers);
  void Talk(const DialogueSlideDefinition& slide, WorldCharacterManager& characters);
  void BeginGesture();  // once she has arrived

  Engine::Ref<WorldCharacterManager> cast_;
  Engine::Ref<CharacterInstance> speaker_;  // of the last line
  std::string gesture_;                     // that went with it
  bool isGestureDue_ = false;
  std::vector<Participant> participants_;
  std::array<std::string, 2> lastAnswers_;
};

}  // namespace Vantorel::Museum
