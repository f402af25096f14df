#pragma once

#include "museum/scripting/intents/StoryIntents.h"
#include "ui/Turns.h"
#include "ui/UiDefinitions.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

class SimpleCameraMovement;

// The story's turns at the player. While anybody holds a focus lock, the museum's usual screens give way to
// the story's, and the camera is not the player's to move.
class StoryFocus : public Engine::Component {
 public:
  // A lock that ends with its owner, however that ends.
  class Lock {
   public:
    explicit Lock(StoryFocus& focus);
    ~Lock();
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;

   private:
    Engine::Ref<StoryFocus> focus_;
    int era_;
  };
  // What sequences that are in the foreground at the same time have in common; the first one opens it.
  struct Scene {
    bool isOpen = false;
  };

  Engine::Ref<SimpleCameraMovement> CameraMovement;
  std::vector<Zelbrook::Vtui::UiElementRef> BaseMetaUiElements;
  Zelbrook::Vtui::UiElementRef SequenceStoryElement, SkipOverlayElement;
  float TaskRunSpeed = 1;  // of a sequence in the foreground
  FIELDS(CameraMovement, BaseMetaUiElements, SequenceStoryElement, SkipOverlayElement)

  bool Idle() const { return locks_.empty(); }
  int FocusLocks() const { return static_cast<int>(locks_.size()); }
  void IncrementFocusLocks();
  void ReleaseFocusLock();
  // Stops this component's own routines and gives up all locks.
  void StopAll();
  // How often that has happened. What began before has no part in what plays now.
  int Era() const { return era_; }
  // The scene that is playing, or else a new one. It ends with the last who keeps it.
  std::shared_ptr<Scene> JoinScene();
  // Whether the screens have done coming and going.
  bool CheckForegroundTransitionFinished() const;

  // Sequences wait between their items meanwhile. False while there is nothing to pause.
  bool SetPaused(bool paused);
  bool IsExecutionPaused() const { return paused_; }

  // Ends when the player has read it. One slide waits for another.
  Engine::Routine ShowSlide(std::shared_ptr<DialogueSlideIntent> slide);
  void OpenSkipOverlay(std::function<void()> action);
  void CloseSkipOverlay();

 private:
  void GiveFocusBack();

  std::vector<std::unique_ptr<Zelbrook::Vtui::Turn>> locks_;
  std::weak_ptr<Scene> scene_;
  std::shared_ptr<DialogueSlideIntent> slide_;  // the last one shown
  int era_ = 0;
  bool paused_ = false;
  Engine::Ref<Zelbrook::Vtui::UiElementInstance> skipOverlay_;
};

}  // namespace Vantorel::Museum
