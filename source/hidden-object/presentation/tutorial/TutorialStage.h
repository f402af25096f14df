#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "hidden-object/presentation/tutorial/AnimatedArrow.h"
#include "hidden-object/presentation/tutorial/DialogBox.h"
#include "hidden-object/presentation/tutorial/Lesson.h"
#include "hidden-object/presentation/tutorial/LessonBackdrop.h"
#include "hidden-object/presentation/tutorial/PinchGFX.h"

namespace HiddenObject {

// Plays one lesson at a time with backdrop, host, dialog box and arrow. However a lesson ends, all that it
// has changed through the stage is put back; nobody else writes TutorialSO::tutorialOn.
class TutorialStage : public Engine::Widget, public Engine::Single<TutorialStage> {
 public:
  static constexpr double kFadeSeconds = 0.6;

  Engine::Ref<LessonBackdrop> disabledClone;
  Engine::Ref<DialogBox> dialogBox;
  Engine::Ref<AnimatedArrow> animatedArrow;
  Engine::Ref<PinchGFX> pinchGFX;
  Engine::Ref<Engine::Button> skipButton;
  Engine::Ref<Engine::RectNode> contentLevel;  // just above the backdrop, for a lesson's own props
  Engine::Ref<Engine::Canvas> front;           // of bubble, arrow, pinch and skip button
  FIELDS(disabledClone, dialogBox, animatedArrow, pinchGFX, skipButton, contentLevel, front)

  // In place of the one that is showing.
  void Play(Lesson lesson);
  // In place of the steps that are left.
  void GoOnWith(std::vector<TutStep> steps);
  void Continue() { continued_ = true; }
  // Ends the lesson as its last step does.
  void AnimateOut();
  // Breaks it off, and clears the stage at once.
  void hide();

  bool IsBusy() const { return lesson_.has_value(); }
  // Only the stage can be touched, and what the lesson leaves open.
  bool HasBackdrop() const;
  // None between two steps, and during the exit.
  const TutStep* step() const { return step_ ? &*step_ : nullptr; }
  bool IsWritten() const { return step_ && written_; }

  // For the steps.

  // Shows it above the backdrop, where it can be touched. It stays its parent's child.
  void Borrow(Engine::RectNode& node, bool overHost = false);
  void GiveBack();
  // Lets touches through to it for the rest of the step, dim as it is.
  void LeaveOpen(Engine::RectNode& node) { disabledClone->opening = node; }
  // From the store that the lesson has opened beneath its backdrop.
  void KeepPlayer();
  // Lets the level go on for the rest of the step.
  void AllowFinds();
  // The rest of the step listens to it.
  template <class... Arguments>
  void ContinueOn(Engine::Event<Arguments...>& event) {
    listening_ = event.Subscribe([this](Arguments...) { Continue(); });
  }
  void Dim(float alpha, double seconds = kFadeSeconds);
  void ShowSkipButton(Action skip);
  void HideSkipButton();
  // Runs when the lesson ends in any way, the last one given first.
  void Finally(Action undo) { undo_.push_back(std::move(undo)); }

  // The backdrop of the praise between lessons.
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
