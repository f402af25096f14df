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

constexpr double kDialogOutSeconds = 0.5;
constexpr float kTalkSecondsOfWholeText = 2;
constexpr float kPraiseDim = 0.5f;

Motion SlideSkipButton(RectNode& button, float to, double seconds) {
  return Animate(button, button.Opacity(), to, seconds, [&button](float shown) {
    button.SetOpacity(shown);
    button.SetPosition({(1 - shown) * button.Size().x, 0});
  });
}

}  // namespace

void TutorialStage::Play(Lesson lesson) {
  EndSteps();
  Close();
  animatedArrow->Hide();
  lesson_ = std::move(lesson);
  using enum Lesson::Kind;
  Shared<TutorialSO>().tutorialOn = lesson_->kind != Remark;
  if (lesson_->kind == PopUp) Shared<GameSO>().showingPopUp.Take(*this);
  if (HasBackdrop()) OpenBackdrop(true);
  GoOnWith(std::move(lesson_->steps));
}

void TutorialStage::GoOnWith(std::vector<TutStep> steps) {
  if (!lesson_ || exit_.IsActive()) return;
  steps_.Stop();
  EndStep();
  steps_ = StartRoutine(Run(std::move(steps)));
}

void TutorialStage::OnFrame() {
  if (step_ && !lesson_->subject) hide();
  // A tutorial without a backdrop lets the player open a store. Hide the speech bubble then, because it would
  // cover the store.
  front->SetShown(HasBackdrop() || !Shared<GameSO>().showingStore);
}

bool TutorialStage::HasBackdrop() const {
  return lesson_ && (lesson_->kind == Lesson::Kind::Modal || lesson_->kind == Lesson::Kind::PopUp);
}

Routine TutorialStage::Run(std::vector<TutStep> steps) {
  for (const TutStep& each : steps) co_await Show(each);
  AnimateOut();
}

Routine TutorialStage::Show(TutStep step) {
  ReportInformation("renderBaseMechanicTutStep : {}", step.name);
  step_ = step;
  written_ = continued_ = false;
  Hold& level = Shared<GameSO>().showingPanel;
  step.disableGameItemsClicks ? level.Take(*this) : level.Release(*this);
  if (step.dim) Dim(*step.dim);
  dialogBox->keepsClearOf = {lesson_->keepsClearOf};
  dialogBox->givenPlace = lesson_->bubblePlace;
  CallIfSet(step.enter);
  if (!step_) co_return;

  Say(step);
  co_await Until([this] { return written_ || continued_; });
  if (!continued_) CallIfSet(step.whenWritten);
  co_await AwaitEndOf(step);
  if (!step_) co_return;

  EndStep();
  if (step.disableGameItemsClicks) level.Take(*this);
  CallIfSet(step.leave);
  co_await Seconds{step.pause};
  if (lesson_ && !lesson_->subject) hide();  // OnFrame does not check this between two steps
}

Routine TutorialStage::AwaitEndOf(TutStep step) {
  if (step.anyClickEnabled) {
    co_await AwaitAnyClick();
    co_return;
  }
  while (!continued_ && !(step.isDone && step.isDone())) {
    co_await NextFrame{};
    co_await Seconds{step.checkEvery};
  }
}

// Waits for a tap anywhere. The tap that has completed the text does not count, and neither does a tap on a
// pop-up in front of the tutorial.
Routine TutorialStage::AwaitAnyClick() {
  const Pointer& finger = World::Current().Get<Input>().Primary();
  const auto isOnStage = [this](Vec2 place) {
    const RectNode* touched = World::Current().Get<Canvases>().TopmostAt(place);
    return !touched || Canvas::OrderOf(*touched) <= Canvas::OrderOf(dialogBox->Self());
  };
  co_await NextFrame{};
  co_await Until([&] { return continued_ || (finger.wentDown && isOnStage(finger.pressedAt)); });
  co_await Until([&] { return continued_ || !finger.isDown; });
}

void TutorialStage::Say(const TutStep& step) {
  written_ = step.txt.empty() || step.isWhole;
  if (step.txt.empty()) return;
  dialogBox->tapInstructionOn = step.showTapInstruction;
  if (!std::exchange(hostIsOn_, true)) return animateIn(step);
  dialogBox->SetNewText(step.txt, [this] { written_ = true; }, step.claps);
}

void TutorialStage::animateIn(const TutStep& first) {
  const float talksFor = first.isWhole ? kTalkSecondsOfWholeText : -1;
  AvatarControler& host = AvatarControler::Instance();
  if (host.StandsAt(lesson_->avatarPos)) {
    host.StartTalking(talksFor);
  } else {
    host.SlideIn(lesson_->avatarPos, AvatarControler::Seq::TALKING, talksFor);
  }
  dialogBox->SetBotText(Localisation::translate("Tap to continue"));
  if (first.isWhole) return dialogBox->SimpleSlideIn(first.txt, lesson_->dialogOffset);
  dialogBox->SetText(first.txt);
  dialogBox->onTextWritingFinished = [this] { written_ = true; };
  dialogBox->SlideIn(lesson_->dialogOffset);
}

void TutorialStage::EndStep() {
  if (!std::exchange(step_, std::nullopt)) return;
  listening_.End();
  disabledClone->opening = {};
  // An item that the player has found may fly past the bubble.
  dialogBox->keepsClearOf = {lesson_->keepsClearOf};
  animatedArrow->Hide();
  pinchGFX->Stop();
}

void TutorialStage::EndSteps() {
  steps_.Stop();
  EndStep();
  HideSkipButton();
  for (const Action& undo : std::exchange(undo_, {}) | std::views::reverse) undo();
}

void TutorialStage::AnimateOut() {
  if (!lesson_ || exit_.IsActive()) return;
  EndSteps();
  if (!std::exchange(hostIsOn_, false)) return Close();
  disabledClone->tapTarget = false;
  Dim(0);
  AvatarControler::Instance().SlideOut();
  dialogBox->SlideOut(kDialogOutSeconds);
  exit_ = After(kFadeSeconds, [this] { Close(); });
}

void TutorialStage::hide() {
  if (!lesson_) return;
  EndSteps();
  if (hostIsOn_) AvatarControler::Instance().ToggleAvatar(false);
  lesson_->onTutHelpClosed = {};
  Close();
}

void TutorialStage::Close() {
  if (!lesson_) return;
  const Action onClosed = std::exchange(lesson_, std::nullopt)->onTutHelpClosed;
  exit_.Kill();
  hostIsOn_ = false;
  dialogBox->Hide();
  disabledClone->Self().SetActive(false);
  GiveBack();
  Shared<TutorialSO>().tutorialOn = false;
  Shared<GameSO>().showingPanel.Release(*this);
  Shared<GameSO>().showingPopUp.Release(*this);
  CallIfSet(onClosed);
}

void TutorialStage::Borrow(RectNode& node, bool overHost) {
  if (node.Get<Canvas>()) return;
  const int order = overHost ? Canvas::OrderOf(dialogBox->Self()) + 1 : Canvas::OrderOf(*contentLevel);
  borrowed_.emplace_back(node.Add<Canvas>())->SetOrder(order);
}

void TutorialStage::GiveBack() {
  for (const auto& canvas : std::exchange(borrowed_, {})) {
    if (canvas) canvas->Destroy();
  }
}

void TutorialStage::KeepPlayer() {
  Hold& player = Shared<GameSO>().showingPopUp;
  player.Release(*this);
  player.Take(*this);
}

void TutorialStage::AllowFinds() {
  Shared<GameSO>().showingPanel.Release(*this);
}

void TutorialStage::OpenBackdrop(bool catchesTouches) {
  dimming_.Kill();
  disabledClone->Self().SetActive(true);
  disabledClone->SetAlpha(0);
  disabledClone->tapTarget = catchesTouches;
}

void TutorialStage::Dim(float alpha, double seconds) {
  dimming_.Kill();
  dimming_ = AlphaTo(*disabledClone, alpha, seconds);
}

void TutorialStage::showDisabledClone(bool allowClicking) {
  ReportInformation("showDisabledClone | canvasWasEnabled {}", IsBusy());
  OpenBackdrop(!allowClicking);
  Dim(kPraiseDim);
}

void TutorialStage::hideDisabledClone() {
  ReportInformation("HIDE disabled clone: canvasWasEnabled{}", IsBusy());
  if (!lesson_) disabledClone->Self().SetActive(false);
}

void TutorialStage::ShowSkipButton(Action skip) {
  RectNode& button = skipButton->Self();
  skipping_ = skipButton->onClick.Subscribe(std::move(skip));
  skipSlide_.Kill();
  button.SetOpacity(0);
  button.SetActive(true);
  skipSlide_ = SlideSkipButton(button, 1, 0.8).Delay(1);
}

void TutorialStage::HideSkipButton() {
  RectNode& button = skipButton->Self();
  skipping_.End();
  skipSlide_.Kill();
  if (!button.IsActiveSelf()) return;
  skipSlide_ = SlideSkipButton(button, 0, kFadeSeconds).OnEnd([&button] { button.SetActive(false); });
}

}  // namespace HiddenObject
