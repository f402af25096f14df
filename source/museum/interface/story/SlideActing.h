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

  // While a line is read, one after the other of those who take part does something small. Call it each
  // frame.
  void GoOn();

  // They go on with their own lives.
  void End();

 private:
  using Bearing = CharacterAnimationManager::Bearing;

  struct Participant {
    Engine::Ref<CharacterInstance> character;
    Bearing bearing = Bearing::AtEase;
  };

  void Listen(const DialogueSlideDefinition& slide, WorldCharacterManager& characters);
  // One that suits how she feels and that nobody has just given.
  std::string AnswerOf(Bearing bearing);
  void Talk(const DialogueSlideDefinition& slide, WorldCharacterManager& characters);
  void BeginGesture();  // once she has arrived

  Engine::Ref<WorldCharacterManager> cast_;
  Engine::Ref<CharacterInstance> speaker_;  // of the last line
  std::string gesture_;                     // that went with it
  bool isGestureDue_ = false;
  // The speaker first.
  std::vector<Participant> participants_;
  size_t next_ = 0;
  double goesOnAt_ = 0;
  std::array<std::string_view, 2> lastAnswers_;
};

}  // namespace Vantorel::Museum
