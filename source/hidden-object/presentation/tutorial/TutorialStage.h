#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "hidden-object/presentation/tutorial/AnimatedArrow.h"
#include "hidden-object/presentation/tutorial/DialogBox.h"
#include "hidden-object/presentation/tutorial/LessonBackdrop.h"
#include "hidden-object/presentation/tutorial/PinchGFX.h"
#include "hidden-object/presentation/tutorial/TutorialPlan.h"

namespace HiddenObject {

// Plays tutorials, one at a time. A character explains the game in a speech bubble. A dark backdrop can cover
// the game, and an arrow can point at a button or an item. When a tutorial ends, everything that it has
// changed through this class is restored, even if it was cancelled. Only this class writes
// TutorialSO::tutorialOn.
class TutorialStage : public Engine::Widget, public Engine::Single<TutorialStage> {
 public:
  static constexpr double kFadeSeconds = 0.6;

  Engine::Ref<LessonBackdrop> disabledClone;
  Engine::Ref<DialogBox> dialogBox;
  Engine::Ref<AnimatedArrow> animatedArrow;
  Engine::Ref<PinchGFX> pinchGFX;
  Engine::Ref<Engine::Button> skipButton;
  // Contains additional objects of a tutorial. It is directly in front of the backdrop, the dark layer that
  // covers the game during a tutorial.
  Engine::Ref<Engine::RectNode> contentLevel;
  // Contains the speech bubble, the arrow, the pinch gesture and the skip button.
  Engine::Ref<Engine::Canvas> front;
  FIELDS(disabledClone, dialogBox, animatedArrow, pinchGFX, skipButton, contentLevel, front)

  // Starts a tutorial. It replaces one that is still running.
  void Play(TutorialPlan plan);
  // Replaces the remaining steps of the running tutorial.
  void ReplaceSteps(std::vector<TutStep> tutorialSteps);
  void Continue() { mustEndStep_ = true; }
  // Ends the tutorial with the usual animation, as after its last step.
  void AnimateOut();
  // Cancels the tutorial and removes it from the screen at once.
  void hide();

  bool IsPlayingTutorial() const { return currentTutorial_.has_value(); }
  // Returns whether the running tutorial has a backdrop. The player can then touch only the tutorial itself
  // and the nodes that it has made available.
  bool HasBackdrop() const;
  // Returns the current step. It is null between two steps and while the tutorial disappears.
  const TutStep* step() const { return step_ ? &*step_ : nullptr; }
  bool IsTextComplete() const { return step_ && isTextComplete_; }

  // The functions below are for the steps of a tutorial.

  // Shows a node in front of the backdrop, where the player can touch it, until
  // PutNodesBackBehindBackdrop is called or the tutorial ends. The node keeps its parent.
  void RaiseAboveBackdrop(Engine::RectNode& node, bool alsoAboveSpeaker = false);
  void PutNodesBackBehindBackdrop();
  // Lets the player touch this node through the backdrop until the step ends. The node stays as dark as the
  // backdrop makes it.
  void AllowTouches(Engine::RectNode& node) { disabledClone->opening = node; }
  // Makes the tutorial receive the back key again. Call this after a store has opened during the tutorial,
  // because the store then receives the back key and would close.
  void ResumeBackKeyHandling();
  // Continues the paused level until the step ends, so that the player can find items.
  void ResumeLevel();
  // Ends the current step when this event is raised.
  template <class... Arguments>
  void ContinueOn(Engine::Event<Arguments...>& eventThatEndsStep) {
    stepSubscription_ = eventThatEndsStep.Subscribe([this](Arguments...) { Continue(); });
  }
  void FadeBackdropTo(float alpha, double seconds = kFadeSeconds);
  void ShowSkipButton(Action onSkip);
  void HideSkipButton();
  // Adds a callback that runs when the tutorial ends or is cancelled. The callbacks run in reverse order.
  void CallWhenTutorialEnds(Action callback) { endCallbacks_.push_back(std::move(callback)); }

  // showDisabledClone darkens the screen behind a message that praises the player. hideDisabledClone removes
  // the dark backdrop again, unless a tutorial is running.
  void showDisabledClone(bool playerCanTapBehindBackdrop);
  void hideDisabledClone();

 private:
  void OnFrame() override;

  Engine::Routine PlaySteps(std::vector<TutStep> tutorialSteps);
  Engine::Routine PlayStep(TutStep tutorialStep);
  Engine::Routine WaitForEndOf(TutStep tutorialStep);
  Engine::Routine LeaveStep(TutStep tutorialStep);
  Engine::Routine WaitForAnyTap();
  bool IsStepRunning() const { return step_.has_value(); }
  void BeginStep(const TutStep& tutorialStep);
  void PauseLevel();
  void HideIfExplainedObjectIsGone();
  void ShowText(const TutStep& tutorialStep);
  void animateIn(const TutStep& firstStep);
  void ShowBackdrop(bool catchesTouches);
  void HideBackdrop() { disabledClone->Self().SetActive(false); }
  void EndStep();
  void EndSteps();
  void Close();
  void ResumeGameAfterTutorial();

  std::optional<TutorialPlan> currentTutorial_;
  std::optional<TutStep> step_;
  bool isTextComplete_ = false, mustEndStep_ = false, isSpeakerVisible_ = false;
  std::vector<Engine::Ref<Engine::Canvas>> raisedNodes_;
  std::vector<Action> endCallbacks_;
  Engine::RoutineHandle stepsRoutine_;
  Engine::Motion backdropFade_, closingAnimation_, skipButtonAnimation_;
  Engine::Subscription stepSubscription_, skipSubscription_;
};

}  // namespace HiddenObject
