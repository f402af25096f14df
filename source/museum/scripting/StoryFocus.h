#pragma once

#include "museum/scripting/intents/StoryIntents.h"
#include "ui/PlayerActivityStack.h"
#include "ui/UiDefinitions.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

class SimpleCameraMovement;

// Gives the player's attention to the story. As long as there is a focus lock, the museum's usual buttons are
// hidden, the dialogue screen is open, and the player can't move the camera.
class StoryFocus : public Engine::Component {
 public:
  class Lock;
  struct StateOfForegroundScripts;

  Engine::Ref<SimpleCameraMovement> CameraMovement;
  std::vector<Zelbrook::Vtui::UiElementRef> BaseMetaUiElements;
  Zelbrook::Vtui::UiElementRef SequenceStoryElement, SkipOverlayElement;
  float TaskRunSpeed = 1;  // the game's speed while a script plays in the foreground
  FIELDS(CameraMovement, BaseMetaUiElements, SequenceStoryElement, SkipOverlayElement)

  bool Idle() const { return locks_.empty(); }
  int FocusLockCount() const { return static_cast<int>(locks_.size()); }
  void IncrementFocusLocks();
  void ReleaseFocusLock();
  // Stops the routines of this component and releases all focus locks, so that the player can use the museum
  // again. Scripts that run in the CoroutineDirector, such as those of tasks, are not stopped.
  void StopAll();
  // Returns how often StopAll was called. A coroutine can compare this number to find out whether the story
  // was stopped while it was waiting.
  int TimesStoryWasStopped() const { return timesStopped_; }
  // Returns the state that all scripts in the foreground share, or a new one if there is no such script. It
  // exists until the last script has released it.
  std::shared_ptr<StateOfForegroundScripts> GetStateOfForegroundScripts();
  // Returns whether the dialogue screen and the museum's usual buttons have finished their opening and
  // closing animations.
  bool CheckForegroundTransitionFinished() const;

  // Pauses or continues all scripts. A paused script finishes its current item, such as a spoken line, and
  // waits before the next one. This works only while a focus lock exists (see Lock), for example while a
  // script plays in the foreground. Otherwise, the function logs a warning and returns false.
  bool SetPaused(bool areScriptsPaused);
  bool IsExecutionPaused() const { return paused_; }

  // Shows a spoken line and waits until the player has read it. If another line is visible, waits for that
  // one first.
  Engine::Routine ShowSpokenLine(std::shared_ptr<DialogueSlideIntent> newLine);
  void OpenSkipOverlay(std::function<void()> onPlayerSkipsScript);
  void CloseSkipOverlay();

 private:
  void RestoreMuseumInterface();
  void ClearSpokenLine();

  std::vector<std::unique_ptr<Zelbrook::Vtui::ScopedActivity>> locks_;
  std::weak_ptr<StateOfForegroundScripts> foregroundState_;
  std::shared_ptr<DialogueSlideIntent> latestLine_;  // the spoken line that was shown last
  int timesStopped_ = 0;
  bool paused_ = false;
  Engine::Ref<Zelbrook::Vtui::UiElementInstance> skipOverlay_;
};

// A focus lock. Until it is destroyed or StopAll is called, the museum's usual buttons are hidden, the
// dialogue screen is open, and the player can't move the camera.
class StoryFocus::Lock {
 public:
  explicit Lock(StoryFocus& focus);
  ~Lock();
  Lock(const Lock&) = delete;
  Lock& operator=(const Lock&) = delete;

 private:
  Engine::Ref<StoryFocus> focus_;
  int timesStopped_;
};

// State that is shared by all scripts that play in the foreground at the same time. isPrepared is set by the
// first of them, because only the first one prepares the museum (see Opening.h).
struct StoryFocus::StateOfForegroundScripts {
  bool isPrepared = false;
};

}  // namespace Vantorel::Museum
