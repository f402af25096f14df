#pragma once

#include "museum/scripting/ReadingSpeedMeter.h"
#include "museum/scripting/StoryFocus.h"
#include "museum/scripting/StoryPictures.h"
#include "museum/scripting/methods/ScriptableMethodScope.h"

namespace Vantorel::Museum {

// Plays the items of one script. In the foreground, spoken lines appear on the dialogue screen, the player
// can skip the script, and the museum's usual buttons are hidden (see StoryFocus). In the background, spoken
// lines appear in speech bubbles.
class SequenceRunner : public std::enable_shared_from_this<SequenceRunner> {
 public:
  static constexpr float kSkipTimeScale = 4;
  // The game's usual speed, which is restored after each item of a script.
  static float& BaseTimeScale();

  // If `characters` is null, the runner doesn't hide or show characters.
  SequenceRunner(std::vector<SequenceItemId> items, StoryFocus& focus, ScriptMethodGroups methodGroups,
                 Engine::Ref<WorldCharacterManager> characters);

  bool Foregrounded() const { return focusLock_.has_value(); }
  // Moves the script to the foreground, where it has the player's attention, or to the background. If it is
  // already playing, RunSequenceTasks ends after the present item, and a new coroutine plays the other items.
  void SetScriptForegrounded(bool isForegrounded);

  // Plays the items from taskStartIndex on. The caller must keep the runner alive until the routine ends.
  Engine::Routine RunSequenceTasks(bool foreground, size_t taskStartIndex, double startDelay = 0,
                                   SkipFlagRef interruptFlag = nullptr);
  // Applies the method calls of the script at once, without playing them, and leaves out its spoken lines.
  // taskEndIndex is the first item that is not applied, or -1 to continue to the end of the script.
  void RunSequenceTasksInstant(size_t taskStartIndex, int taskEndIndex);

  // Returns whether the player has skipped the rest of the script.
  bool IsSkipped() const { return skipFlag_ && skipFlag_->Value(); }

  const ReadingSpeedMeter& DialogueReadingSpeed() const { return reading_; }

 private:
  static Engine::Routine ContinueInNewCoroutine(std::shared_ptr<SequenceRunner> runner,
                                                size_t nextScriptItemIndex);
  Engine::Routine WaitWhilePaused();
  Engine::Routine Play(SequenceItemId item);
  Engine::Routine ExecuteActionCall(MethodCall call);
  // Shows a spoken line on the dialogue screen if the script is in the foreground, and otherwise in a speech
  // bubble.
  Engine::Routine ShowDialogueSlide(const DialogueSlideDefinition& line);
  // Shows a spoken line on the dialogue screen, and waits until the player has read it.
  Engine::Routine ExecuteForegroundDialogueSlide(DialogueSlideDefinition slide);
  // Shows the line in a speech bubble.
  template <class Line>
  void ExecuteChatterDialogue(CharacterId speakerId, const Line& line);
  void CleanUpAfterScript();

  std::optional<MethodCall> FindActionCall(const SequenceItemId& item);
  // Shows or hides the skip button for the next item. If the player is already skipping the script and the
  // item can't be skipped, it is played at the usual speed.
  void AllowSkipping(bool isAllowed);
  void ShowSkipButton();
  void PrepareMuseumForScriptItems(size_t firstScriptItemIndex);
  void HideUnusedCharacters();

  const std::vector<SequenceItemId> items_;
  const Engine::Ref<StoryFocus> focus_;
  const ScriptMethodGroups methodGroups_;
  const Engine::Ref<WorldCharacterManager> characters_;
  std::optional<StoryFocus::Lock> focusLock_;
  std::shared_ptr<StoryFocus::StateOfForegroundScripts>
      foregroundState_;               // set while the script has the player's attention
  bool hasHiddenCharacters_ = false;  // whether this runner has hidden characters and has to show them again
  std::optional<StoryPictures> pictures_;
  SkipFlagRef skipFlag_;
  ReadingSpeedMeter reading_;
};

}  // namespace Vantorel::Museum
