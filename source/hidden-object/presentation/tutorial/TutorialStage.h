#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "hidden-object/presentation/tutorial/AnimatedArrow.h"
#include "hidden-object/presentation/tutorial/DialogBox.h"
#include "hidden-object/presentation/tutorial/Lesson.h"
#include "hidden-object/presentation/tutorial/LessonBackdrop.h"
#include "hidden-object/presentation/tutorial/PinchGFX.h"

namespace HiddenObject {

// Plays tutorials, one at a time, with a backdrop, the host, a speech bubble and an arrow. When a tutorial
// ends, everything that it has changed through this class is restored, even if it was cancelled. Only this
// class writes TutorialSO::tutorialOn.
class TutorialStage : public Engine::Widget, public Engine::Single<TutorialStage> {
 public:
  static constexpr double kFadeSeconds = 0.6;

  Engine::Ref<LessonBackdrop> disabledClone;
  Engine::Ref<DialogBox> dialogBox;
  Engine::Ref<AnimatedArrow> animatedArrow;
  Engine::Ref<PinchGFX> pinchGFX;
  Engine::Ref<Engine::Button> skipButton;
  // Directly in front of the backdrop, for additional objects of a tutorial.
  Engine::Ref<Engine::RectNode> contentLevel;
  // Contains the speech bubble, the arrow, the pinch gesture and the skip button.
  Engine::Ref<Engine::Canvas> front;
  FIELDS(disabledClone, dialogBox, animatedArrow, pinchGFX, skipButton, contentLevel, front)

  // Starts a tutorial. It replaces one that is still running.
  void Play(Lesson lesson);
  // Replaces the remaining steps of the running tutorial.
  void GoOnWith(std::vector<TutStep> steps);
  void Continue() { continued_ = true; }
  // Ends the tutorial with the usual animation, as after its last step.
  void AnimateOut();
  // Cancels the tutorial and removes it from the screen at once.
  void hide();

  bool IsBusy() const { return lesson_.has_value(); }
  // Returns whether the running tutorial has a backdrop. The player can then touch only the tutorial itself
  // and the nodes that it has made available.
  bool HasBackdrop() const;
  // Returns the current step. It is null between two steps and while the tutorial disappears.
  const TutStep* step() const { return step_ ? &*step_ : nullptr; }
  bool IsWritten() const { return step_ && written_; }

  // The functions below are for the steps of a tutorial.

  // Shows a node in front of the backdrop, where the player can touch it, until GiveBack is called or the
  // tutorial ends. The node keeps its parent.
  void Borrow(Engine::RectNode& node, bool overHost = false);
  void GiveBack();
  // Lets the player touch this node through the backdrop until the step ends. The node stays as dark as the
  // backdrop makes it.
  void LeaveOpen(Engine::RectNode& node) { disabledClone->opening = node; }
  // Makes the tutorial's turn the newest one again after a store has opened behind its backdrop. Otherwise
  // the back key would close that store.
  void KeepPlayer();
  // Continues the paused level until the step ends, so that the player can find items.
  void AllowFinds();
  // Ends the current step when this event is raised.
  template <class... Arguments>
  void ContinueOn(Engine::Event<Arguments...>& event) {
    listening_ = event.Subscribe([this](Arguments...) { Continue(); });
  }
  void Dim(float alpha, double seconds = kFadeSeconds);
  void ShowSkipButton(Action skip);
  void HideSkipButton();
  // Adds a callback that runs when the tutorial ends or is cancelled. The callbacks run in reverse order.
  void Finally(Action undo) { undo_.push_back(std::move(undo)); }

  // Shows or hides the backdrop for the praise that follows a tutorial.
  void showDisabledClone(bool allowClicking);
  void hideDisabledClone();

 private:
  void OnFrame() override;

  Engine::Routine Run(std::vector<TutStep> steps);
  Engine::Routine Show(TutStep step);
  Engine::Routine AwaitEndOf(TutStep step);
  Engine::Routine AwaitAnyClick();
  void Say(const TutStep& step);
  void animateIn(const TutStep& first);
  void OpenBackdrop(bool catchesTouches);
  void EndStep();
  void EndSteps();
  void Close();

  std::optional<Lesson> lesson_;
  std::optional<TutStep> step_;
  bool written_ = false, continued_ = false, hostIsOn_ = false;
  std::vector<Engine::Ref<Engine::Canvas>> borrowed_;
  std::vector<Action> undo_;
  Engine::RoutineHandle steps_;
  Engine::Motion dimming_, exit_, skipSlide_;
  Engine::Subscription listening_, skipping_;
};

}  // namespace HiddenObject
