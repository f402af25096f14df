#pragma once

#include "museum/scripting/ReadingSpeed.h"
#include "museum/scripting/StoryFocus.h"
#include "museum/scripting/StoryPictures.h"
#include "museum/scripting/methods/ScriptableMethodScope.h"

namespace Vantorel::Museum {

// Plays the items of one script. In the foreground, spoken lines appear on the dialogue screen, the player
// can skip the script, and a focus lock keeps the player's attention on it. In the background, spoken lines
// appear in speech bubbles.
class SequenceRunner : public std::enable_shared_from_this<SequenceRunner> {
 public:
  static constexpr float kSkipTimeScale = 4;
  // The game's speed between two items of a script.
  static float& BaseTimeScale();

  // If `characters` is null, the runner doesn't hide or show characters.
  SequenceRunner(std::vector<SequenceItemId> items, StoryFocus& focus, ScopeList scopes,
                 Engine::Ref<WorldCharacterManager> characters);

  bool Foregrounded() const { return lock_.has_value(); }
  // Changes between foreground and background, also while the script is playing. Then RunSequenceTasks ends
  // after the present item, and the remaining items are played by a new coroutine.
  void SetForegrounded(bool foregrounded);

  // Plays the items from taskStartIndex on. The caller must keep the runner alive until the routine ends.
  Engine::Routine RunSequenceTasks(bool foreground, size_t taskStartIndex, double startDelay = 0,
                                   SkipFlagRef interruptFlag = nullptr);
  // Applies the method calls at once, without playing them. taskEndIndex is the first item that is not
  // applied, or -1 to continue to the end of the script.
  void RunSequenceTasksInstant(size_t taskStartIndex, int taskEndIndex);

  // Returns whether the player has skipped the rest of the script.
  bool IsSkipped() const { return skipFlag_ && skipFlag_->Value(); }

  const ReadingSpeed& Reading() const { return reading_; }

 private:
  static Engine::Routine ContinueInNewCoroutine(std::shared_ptr<SequenceRunner> runner, size_t index);
  Engine::Routine WaitWhilePaused();
  Engine::Routine Play(SequenceItemId item);
  Engine::Routine ExecuteActionCall(MethodCall call);
  Engine::Routine ExecuteForegroundDialogueSlide(DialogueSlideDefinition slide);
  template <class Line>
  void ExecuteChatterDialogue(CharacterId speakerId, const Line& line);
  void Finish();

  std::optional<MethodCall> ParseCall(const SequenceItemId& item);
  // Shows or hides the skip button for the next item. If the player is already skipping the script and the
  // item can't be skipped, it is played at the usual speed.
  void AllowSkipping(bool isAllowed);
  void ShowSkipButton();
  void PrepareScene(size_t firstItemIndex);
  void HideUnusedCharacters();

  const std::vector<SequenceItemId> items_;
  const Engine::Ref<StoryFocus> focus_;
  const ScopeList scopes_;
  const Engine::Ref<WorldCharacterManager> characters_;
  std::optional<StoryFocus::Lock> lock_;
  std::shared_ptr<StoryFocus::ForegroundSession> session_;  // set while the script is in the foreground
  bool hasHiddenCharacters_ = false;  // whether this runner has hidden characters and has to show them again
  std::optional<StoryPictures> pictures_;
  SkipFlagRef skipFlag_;
  ReadingSpeed reading_;
};

}  // namespace Vantorel::Museum
