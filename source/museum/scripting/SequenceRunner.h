#pragma once

#include "museum/scripting/ReadingSpeed.h"
#include "museum/scripting/StoryFocus.h"
#include "museum/scripting/StoryPictures.h"
#include "museum/scripting/methods/ScriptableMethodScope.h"

namespace Vantorel::Museum {

// Steps through the items of one sequence. In the foreground it holds a focus lock, shows lines on the
// story's screen and can be skipped; in the background lines become speech bubbles.
class SequenceRunner : public std::enable_shared_from_this<SequenceRunner> {
 public:
  static constexpr float kSkipTimeScale = 4;
  // The speed of the game between items.
  static float& BaseTimeScale();

  // Without characters nobody is hidden or shown.
  SequenceRunner(std::vector<SequenceItemId> items, StoryFocus& focus, ScopeList scopes,
                 Engine::Ref<WorldCharacterManager> characters);

  bool Foregrounded() const { return lock_.has_value(); }
  // The items that are left then go on by themselves, and the run that somebody waits for ends.
  void SetForegrounded(bool foregrounded);

  // Whoever runs it keeps the runner.
  Engine::Routine RunSequenceTasks(bool foreground, size_t taskStartIndex, double startDelay = 0,
                                   SkipFlagRef interruptFlag = nullptr);
  // Applies the action calls up to, but without, that end; -1 is the sequence's own.
  void RunSequenceTasksInstant(size_t taskStartIndex, int taskEndIndex);

  // Whether the player has asked to be spared what is left of it.
  bool IsSkipped() const { return skipFlag_ && skipFlag_->Value(); }

  const ReadingSpeed& Reading() const { return reading_; }

 private:
  static Engine::Routine GoOnAlone(std::shared_ptr<SequenceRunner> runner, size_t index);
  Engine::Routine AwaitUnpaused();
  Engine::Routine Play(SequenceItemId item);
  Engine::Routine ExecuteActionCall(MethodCall call);
  Engine::Routine ExecuteForegroundDialogueSlide(DialogueSlideDefinition slide);
  template <class Line>
  void ExecuteChatterDialogue(CharacterId speakerId, const Line& line);
  void Finish();

  std::optional<MethodCall> CallOf(const SequenceItemId& item);
  // For the item that follows.
  void AllowSkipping(bool isAllowed);
  void ShowSkipButton();
  void OpenScene(size_t start);
  void HideUnusedCharacters();

  const std::vector<SequenceItemId> items_;
  const Engine::Ref<StoryFocus> focus_;
  const ScopeList scopes_;
  const Engine::Ref<WorldCharacterManager> characters_;
  std::optional<StoryFocus::Lock> lock_;
  std::shared_ptr<StoryFocus::Scene> scene_;  // while it has the lock
  bool hasHiddenSome_ = false;  // who must come back; others may be hidden for the player's sake
  std::optional<StoryPictures> pictures_;
  SkipFlagRef skipFlag_;
  ReadingSpeed reading_;
};

}  // namespace Vantorel::Museum
