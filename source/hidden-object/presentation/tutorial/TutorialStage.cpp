/*
 * Runs a tutorial as a routine that takes one step after another: enter, show the text, wait for
 * it, wait for the step's end, leave. Other code steers it through flags that the routine polls,
 * so Continue takes effect at the next check and not inside the call. After the last step
 * AnimateOut fades everything and a timer calls Close, while hide goes to Close directly. A
 * running step implies a current tutorial, so steps must be ended before Close discards the plan.
 */
#include "hidden-object/presentation/tutorial/TutorialStage.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/Canvases.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kBubbleOutSeconds = 0.5;
constexpr float kTalkUntilTextIsWritten = -1, kTalkSecondsForCompleteText = 2;
constexpr float kBackdropAlphaForPraise = 0.5f;

// One value drives both opacity and place: at 0.25 a button 200 wide is shifted by 150. Starting
// from the present opacity lets a reversed animation go on without a jump.
Motion SlideSkipButton(RectNode& button, float to, double seconds) {
  return Animate(button, button.Opacity(), to, seconds, [&button](float visibility) {
    button.SetOpacity(visibility);
    button.SetPosition({(1 - visibility) * button.Size().x, 0});
  });
}

void LetHostTalk(AvatarControler::Pos placeOnScreen, float talkSeconds) {
  AvatarControler& host = AvatarControler::Instance();
  if (host.IsAt(placeOnScreen)) {
    host.StartTalking(talkSeconds);
  } else {
    host.SlideIn(placeOnScreen, AvatarControler::Seq::TALKING, talkSeconds);
  }
}

}  // namespace

void TutorialStage::Play(TutorialPlan plan) {
  // EndSteps still reads the old plan, so it must come before Close. Close also calls the old
  // plan's onTutHelpClosed, which therefore runs before the new plan is stored.
  EndSteps();
  Close();
  // EndStep hides the arrow only if a step was running. This also removes one that was shown
  // outside a step.
  animatedArrow->Hide();
  currentTutorial_ = std::move(plan);
  using enum TutorialPlan::Kind;
  Shared<TutorialSO>().tutorialOn = currentTutorial_->kind != Remark;
  if (currentTutorial_->kind == PopUp) Shared<GameSO>().showingPopUp.SetFor(*this);
  // The backdrop blocks touches from now on but is fully transparent until a step sets
  // backdropAlpha.
  if (HasBackdrop()) ShowBackdrop(true);
  ReplaceSteps(std::move(currentTutorial_->steps));
}

void TutorialStage::ReplaceSteps(std::vector<TutStep> tutorialSteps) {
  // New steps are dropped if no tutorial runs or if it is already fading out.
  if (!currentTutorial_ || closingAnimation_.IsActive()) return;
  stepsRoutine_.Stop();
  // The interrupted step's onLeave is not called. The end callbacks and the skip button stay,
  // because they belong to the whole tutorial.
  EndStep();
  stepsRoutine_ = StartRoutine(PlaySteps(std::move(tutorialSteps)));
}

void TutorialStage::OnFrame() {
  // An empty subject looks the same as a destroyed one, so each plan needs a subject or it is
  // cancelled during its first step.
  if (step_ && !currentTutorial_->subject) hide();
  // A tutorial without a backdrop lets the player open a store. Hide the speech bubble then, because it would
  // cover the store.
  front->SetShown(HasBackdrop() || !Shared<GameSO>().showingStore);
}

bool TutorialStage::HasBackdrop() const {
  return currentTutorial_ && (currentTutorial_->kind == TutorialPlan::Kind::Modal ||
                              currentTutorial_->kind == TutorialPlan::Kind::PopUp);
}

// The routine takes its steps by value because it outlives the call that starts it. A reference
// could dangle after the first wait.
Routine TutorialStage::PlaySteps(std::vector<TutStep> tutorialSteps) {
  for (const TutStep& tutorialStep : tutorialSteps) co_await PlayStep(tutorialStep);
  AnimateOut();
}

void TutorialStage::BeginStep(const TutStep& tutorialStep) {
  ReportInformation("renderBaseMechanicTutStep : {}", tutorialStep.name);
  step_ = tutorialStep;
  // The flags are reset before onEnter, so a Continue from onEnter counts for this step. A
  // Continue between two steps is lost here.
  isTextComplete_ = mustEndStep_ = false;
  if (tutorialStep.disableGameItemsClicks) {
    PauseLevel();
  } else {
    ResumeLevel();
  }
  if (tutorialStep.backdropAlpha) FadeBackdropTo(*tutorialStep.backdropAlpha);
  dialogBox->nodesToKeepVisible = {currentTutorial_->nodeToKeepVisible};
  dialogBox->fixedPlace = currentTutorial_->bubblePlace;
  CallIfSet(tutorialStep.onEnter);
}

Routine TutorialStage::PlayStep(TutStep tutorialStep) {
  BeginStep(tutorialStep);
  const bool hasOnEnterEndedTutorial = !IsStepRunning();
  // If onEnter has called hide, the plan is gone, and ShowText would read it.
  if (hasOnEnterEndedTutorial) co_return;
  ShowText(tutorialStep);
  co_await Until([this] { return isTextComplete_ || mustEndStep_; });
  // If Continue comes while the text is still being written, onTextComplete is skipped and the
  // wait below ends without a tap or isDone.
  if (!mustEndStep_) CallIfSet(tutorialStep.onTextComplete);
  co_await WaitForEndOf(tutorialStep);
  if (IsStepRunning()) co_await LeaveStep(tutorialStep);
}

Routine TutorialStage::LeaveStep(TutStep tutorialStep) {
  // This comes before onLeave, so step() already returns null in that callback.
  EndStep();
  // If the step paused the level, pause it again. The step may have called ResumeLevel in the meantime, so
  // that the player could find an item.
  const bool hasPausedLevel = tutorialStep.disableGameItemsClicks;
  if (hasPausedLevel) PauseLevel();
  CallIfSet(tutorialStep.onLeave);
  co_await Seconds{tutorialStep.secondsAfterStep};
  HideIfExplainedObjectIsGone();  // OnFrame does not check this between two steps
}

void TutorialStage::HideIfExplainedObjectIsGone() {
  const bool isExplainedObjectGone = currentTutorial_ && !currentTutorial_->subject;
  if (isExplainedObjectGone) hide();
}

Routine TutorialStage::WaitForEndOf(TutStep tutorialStep) {
  if (tutorialStep.anyClickEnabled) {
    co_await WaitForAnyTap();
    co_return;
  }
  // Without isDone only Continue ends the step. The first check is immediate. With 0.5 seconds
  // between checks, the next one comes a frame and half a second later, and Continue is noticed
  // only then as well.
  while (!mustEndStep_ && !(tutorialStep.isDone && tutorialStep.isDone())) {
    co_await NextFrame{};
    co_await Seconds{tutorialStep.secondsBetweenChecks};
  }
}

// Waits for a tap anywhere. The tap that has completed the text does not count, and neither does a tap on a
// pop-up in front of the tutorial.
Routine TutorialStage::WaitForAnyTap() {
  const Pointer& touch = World::Current().Get<Input>().Primary();
  const auto isOnTutorial = [this](Vec2 position) {
    const RectNode* node = World::Current().Get<Canvases>().TopmostAt(position);
    // A tap on no node counts. If the bubble has order 10, nodes up to 10 count and a pop-up at 11
    // does not. A node raised with alsoAboveSpeaker gets 11 too, so a tap on it does not end the
    // step.
    return !node || Canvas::DrawingOrderOf(*node) <= Canvas::DrawingOrderOf(dialogBox->Self());
  };
  co_await NextFrame{};
  co_await Until([&] { return mustEndStep_ || (touch.wentDown && isOnTutorial(touch.pressedAt)); });
  // The step ends when the finger is lifted, so the next one does not begin in the middle of a
  // press.
  co_await Until([&] { return mustEndStep_ || !touch.isDown; });
}

void TutorialStage::ShowText(const TutStep& tutorialStep) {
  isTextComplete_ = tutorialStep.txt.empty() || tutorialStep.showsWholeTextAtOnce;
  if (tutorialStep.txt.empty()) return;
  dialogBox->tapInstructionOn = tutorialStep.showTapInstruction;
  // The first step that has a text brings in the character and the bubble, even if silent steps
  // came before it. Later texts only replace the words.
  if (!std::exchange(isSpeakerVisible_, true)) return animateIn(tutorialStep);
  dialogBox->SetNewText(
      tutorialStep.txt, [this] { isTextComplete_ = true; }, tutorialStep.speakerClapsHandsFirst);
}

void TutorialStage::animateIn(const TutStep& firstStep) {
  LetHostTalk(currentTutorial_->avatarPos,
              firstStep.showsWholeTextAtOnce ? kTalkSecondsForCompleteText : kTalkUntilTextIsWritten);
  dialogBox->SetTapHint(Localisation::translate("Tap to continue"));
  if (firstStep.showsWholeTextAtOnce) {
    dialogBox->SimpleSlideIn(firstStep.txt, currentTutorial_->dialogOffset);
  } else {
    dialogBox->SetText(firstStep.txt);
    dialogBox->onTextWritingFinished = [this] { isTextComplete_ = true; };
    dialogBox->SlideIn(currentTutorial_->dialogOffset);
  }
}

void TutorialStage::EndStep() {
  // Clearing step_ first makes repeated calls harmless and guarantees that currentTutorial_ can be
  // read below.
  if (!std::exchange(step_, std::nullopt)) return;
  stepSubscription_.End();
  disabledClone->opening = {};
  // The speech bubble moves out of the way of the nodes in this list. The step may have added an item that
  // the player has to find. Remove the item from the list now: a found item flies across the screen, and the
  // bubble should not move out of its way.
  dialogBox->nodesToKeepVisible = {currentTutorial_->nodeToKeepVisible};
  animatedArrow->Hide();
  pinchGFX->Stop();
}

void TutorialStage::EndSteps() {
  stepsRoutine_.Stop();
  EndStep();
  HideSkipButton();
  // The list is emptied before the callbacks run, so a callback that ends the tutorial again does
  // not run them twice.
  for (const Action& callback : std::exchange(endCallbacks_, {}) | std::views::reverse) callback();
}

void TutorialStage::AnimateOut() {
  if (!currentTutorial_ || closingAnimation_.IsActive()) return;
  EndSteps();
  // If no text has been shown, there is nothing to slide out and the tutorial closes at once.
  if (!std::exchange(isSpeakerVisible_, false)) return Close();
  LessonBackdrop& backdrop = *disabledClone;
  backdrop.tapTarget = false;
  FadeBackdropTo(0);
  AvatarControler::Instance().SlideOut();
  dialogBox->SlideOut(kBubbleOutSeconds);
  // The timer takes 0.6 seconds and the bubble 0.5, so the bubble has left before Close hides it.
  // Until then the tutorial still counts as playing.
  closingAnimation_ = After(kFadeSeconds, [this] { Close(); });
}

void TutorialStage::hide() {
  if (!currentTutorial_) return;
  EndSteps();
  // After AnimateOut this flag is already false, so a hide during the fade leaves the character to
  // finish sliding out.
  if (isSpeakerVisible_) AvatarControler::Instance().ToggleAvatar(false);
  currentTutorial_->onTutHelpClosed = {};
  Close();
}

void TutorialStage::Close() {
  if (!currentTutorial_) return;
  // The plan is taken out first and its callback runs last. The callback can thus start a new
  // tutorial without this function clearing the new one's state.
  const Action onClosed = std::exchange(currentTutorial_, std::nullopt)->onTutHelpClosed;
  closingAnimation_.Kill();
  isSpeakerVisible_ = false;
  dialogBox->Hide();
  HideBackdrop();
  PutNodesBackBehindBackdrop();
  ResumeGameAfterTutorial();
  CallIfSet(onClosed);
}

void TutorialStage::ResumeGameAfterTutorial() {
  Shared<TutorialSO>().tutorialOn = false;
  Shared<GameSO>().showingPanel.ClearFor(*this);
  Shared<GameSO>().showingPopUp.ClearFor(*this);
}

void TutorialStage::RaiseAboveBackdrop(RectNode& node, bool alsoAboveSpeaker) {
  // A node with its own canvas is left as it is. This also means that raising a node twice keeps
  // its first order.
  if (node.Get<Canvas>()) return;
  const int order = alsoAboveSpeaker ? Canvas::DrawingOrderOf(dialogBox->Self()) + 1
                                     : Canvas::DrawingOrderOf(*contentLevel);
  raisedNodes_.emplace_back(node.Add<Canvas>())->SetOrder(order);
}

void TutorialStage::PutNodesBackBehindBackdrop() {
  for (const auto& canvas : std::exchange(raisedNodes_, {})) {
    // The canvas may have been destroyed together with its node in the meantime.
    if (canvas) canvas->Destroy();
  }
}

void TutorialStage::ResumeBackKeyHandling() {
  PlayerActivityFlag& showingPopUp = Shared<GameSO>().showingPopUp;
  showingPopUp.ClearFor(*this);
  // The flag is now set for this object even if the plan is not a PopUp. Close clears it in either
  // case.
  showingPopUp.SetFor(*this);
}

void TutorialStage::PauseLevel() {
  Shared<GameSO>().showingPanel.SetFor(*this);
}

void TutorialStage::ResumeLevel() {
  Shared<GameSO>().showingPanel.ClearFor(*this);
}

void TutorialStage::ShowBackdrop(bool catchesTouches) {
  // A fade that is still running would overwrite the alpha set below.
  backdropFade_.Kill();
  disabledClone->Self().SetActive(true);
  disabledClone->SetAlpha(0);
  disabledClone->tapTarget = catchesTouches;
}

void TutorialStage::FadeBackdropTo(float alpha, double seconds) {
  backdropFade_.Kill();
  backdropFade_ = AlphaTo(*disabledClone, alpha, seconds);
}

void TutorialStage::showDisabledClone(bool playerCanTapBehindBackdrop) {
  ReportInformation("showDisabledClone | canvasWasEnabled {}", IsPlayingTutorial());
  ShowBackdrop(!playerCanTapBehindBackdrop);
  FadeBackdropTo(kBackdropAlphaForPraise);
}

void TutorialStage::hideDisabledClone() {
  ReportInformation("HIDE disabled clone: canvasWasEnabled{}", IsPlayingTutorial());
  if (!currentTutorial_) HideBackdrop();
}

void TutorialStage::ShowSkipButton(Action onSkip) {
  RectNode& button = skipButton->Self();
  skipSubscription_ = skipButton->onClick.Subscribe(std::move(onSkip));
  skipButtonAnimation_.Kill();
  button.SetOpacity(0);
  button.SetActive(true);
  // The button stays invisible for one second and is fully shown after 1.8 seconds.
  skipButtonAnimation_ = SlideSkipButton(button, 1, 0.8).Delay(1);
}

void TutorialStage::HideSkipButton() {
  RectNode& button = skipButton->Self();
  // Clicks stop counting at once, although the button remains visible while it slides out.
  skipSubscription_.End();
  skipButtonAnimation_.Kill();
  if (!button.IsActiveSelf()) return;
  skipButtonAnimation_ =
      SlideSkipButton(button, 0, kFadeSeconds).OnEnd([&button] { button.SetActive(false); });
}

}  // namespace HiddenObject
