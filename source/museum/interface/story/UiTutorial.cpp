#include "museum/interface/story/UiTutorial.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/tasks/TaskRunner.h"
#include "museum/data/text/Localization.h"
#include "museum/interface/story/UiTextTransition.h"
#include "ui/UiComponentId.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;
using RenovationGame::RenovationGameApi;

namespace {

constexpr char kCaption[] = "TextTransitionInstant";
// A pause before the museum gets dark, so that the player can look at it.
constexpr double kSecondsBeforeDarkening = 2;
// Duration of the animation that darkens the museum, or an open screen such as the task list.
constexpr double kMuseumDarkeningSeconds = 0.8, kScreenDarkeningSeconds = 0.2;
// Opacity in the first frame; with 0, the tutorial would count as hidden.
constexpr float kInitialOpacity = 0.01f;

}  // namespace

void UiTutorial::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  if (step_ == Step::InFirstLevel) return;
  openingArguments_ = std::dynamic_pointer_cast<TutorialIntent>(openingArguments);
  if (!openingArguments_) return Close();
  const int part = openingArguments_->Phase;
  const bool isPlayedAutomatically = TaskManager::AutomateAllInteraction();
  if (isPlayedAutomatically || part < 1 || part > 2) return ContinueStoryScriptAndClose();
  KeepOtherWindowsClosed();
  SetPrompt(/*text=*/"", /*control=*/nullptr);
  part == 1 ? StartFirstLevel() : ContinueStoryScriptAndBegin(Step::OpenTaskListAgain);
}

void UiTutorial::ContinueStoryScriptAndClose() {
  openingArguments_->Continue();
  Close();
}

void UiTutorial::KeepOtherWindowsClosed() {
  activity_.emplace(PlayerActivity::Lesson);
}

// Requests the first level, and shows a caption until the level hides the museum. The request closes all
// screens, including the tutorial. So the caption must be opened after the request, and ContinueAfterLevel
// opens the tutorial again.
void UiTutorial::StartFirstLevel() {
  step_ = Step::InFirstLevel;
  RenovationGameApi::Gameplay().RequestGameplayLevel(BalanceManager::GetBalance(BalanceManager::kLevel));
  UserInterface()->TriggerOpen(kCaption, UiTextTransition::CreateTransitionIntent());
  museumHides_ = RenovationGameApi::Metagame().GameRequestedHide.Subscribe([this] { HideTextTransition(); });
  Zelbrook::Utils::CoroutineDirector::StartCoroutine(ContinueAfterLevel(*this));
}

void UiTutorial::HideTextTransition() {
  museumHides_.End();
  if (IsShowing(kCaption)) UserInterface()->TryGetInstance(kCaption)->HideImmediatelyAndClose();
}

// Waits until the museum is visible again. The event MetagameTransitionFinished would be too late: it waits
// for the end of the script, which waits for this tutorial.
Routine UiTutorial::ContinueAfterLevel(Ref<UiTutorial> tutorial) {
  co_await Until([] { return MetagameState::Current().IsMuseumShown(); });
  if (!tutorial) co_return;
  tutorial->HideTextTransition();
  tutorial->OpenItself();
  tutorial->ContinueStoryScriptAndBegin(Step::OpenTaskList);
}

void UiTutorial::ContinueStoryScriptAndBegin(Step step) {
  openingArguments_->Continue();
  step_ = step;
  Light->SetLightSizeToZero();
  if (!IsOpen() || !FindControl(BottomMetaUi, TaskButtonId)) CloseTutorial(Step::Done);
}

void UiTutorial::OnFrame() {
  const MetagameSettings& settings = MetagameSettings::Current();
  switch (step_) {
    case Step::OpenTaskList:
      return GuideToTask(settings.TutorialTask1, Step::CompleteTask);
    case Step::CompleteTask:
      if (!IsShowing(TasksUi)) {
        const bool hasStoryOfTaskBegun = TaskRunner::IsRunning(settings.TutorialTask1);
        return CloseTutorial(hasStoryOfTaskBegun ? Step::WatchStoryOfTask : Step::Done);
      }
      return SetPrompt(Localized("Complete the task!"), FindTaskButton(settings.TutorialTask1));
    case Step::OpenTaskListAgain:
      return GuideToTask(settings.TutorialTask2, Step::SelectTask);
    case Step::SelectTask:
      if (const bool hasLeftTaskList = !IsShowing(TasksUi) || IsShowing(MoreStarsUi); hasLeftTaskList) {
        step_ = Step::EarnStars;
        return;
      }
      return SetPrompt(Localized("Select the next task"), FindTaskButton(settings.TutorialTask2));
    case Step::EarnStars:
      if (!IsShowing(MoreStarsUi)) return CloseTutorial(Step::Done);
      return SetPrompt(Localized("Play the level to earn another star"),
                       FindControl(MoreStarsUi, "PlayButton"));
    case Step::InFirstLevel:
    case Step::WatchStoryOfTask:
    case Step::Done:
      return;
  }
}

void UiTutorial::GuideToTask(TaskId taskId, Step nextStep) {
  if (IsShowing(TasksUi) && FindTaskButton(taskId)) {
    step_ = nextStep;
    return;
  }
  const bool canBeOpened = IsShowing(BottomMetaUi) && !IsShowing(TasksUi);
  SetPrompt(Localized("Open the Task List"), canBeOpened ? FindControl(BottomMetaUi, TaskButtonId) : nullptr);
}

void UiTutorial::CloseTutorial(Step stepAfterClosing) {
  step_ = stepAfterClosing;
  Light->LightWholeScreen();
  Close();
}

// Called when the tutorial closes, also if other code has closed it. Ends `activity_`, which keeps other
// windows closed, such as the notices about new tasks. If the tutorial will continue later, `activity_`
// doesn't end yet.
void UiTutorial::OnCloseAnimationBegin() {
  if (step_ == Step::InFirstLevel) return;
  // If a level is starting, hide the text immediately: it would cover the doors that close at the start of a
  // level.
  if (IsAlive() && !MetagameState::Current().IsMuseumShown()) SetTextVisible(false);
  if (step_ != Step::WatchStoryOfTask) {
    step_ = Step::Done;
    activity_.reset();
  }
  StopHighlightingControl();
}

bool UiTutorial::IsShowing(const std::string& screen) const {
  const auto* panel = UserInterface()->TryGetInstance(screen);
  return panel && panel->IsOpen();
}

RectNode* UiTutorial::FindControl(const std::string& screen, const std::string& id) const {
  const auto* panel = UserInterface()->TryGetInstance(screen);
  const auto* control = panel ? panel->TryGetComponent(id) : nullptr;
  return control ? dynamic_cast<RectNode*>(&control->Self()) : nullptr;
}

RectNode* UiTutorial::FindTaskButton(TaskId taskId) const {
  return FindControl(TasksUi, CompleteTaskButtonPrefix + fmt::to_string(taskId));
}

// Returns whether another window is in front of the control's screen. The tutorial must not darken such a
// window, for example the question whether to quit.
bool UiTutorial::IsCoveredByWindow(const RectNode& control) {
  const Object* front = PlayerActivityStack::Current().BackKeyHandler();
  return front && control.GetInParents<UiElementInstance>() != front;
}

void UiTutorial::SetPrompt(const std::string& text, RectNode* control) {
  const bool isCovered = control && IsCoveredByWindow(*control);
  if (isCovered) control = nullptr;
  const bool isNewControl = control != promptedControl_.Get();
  if (control && isNewControl) DarkenSurroundings();
  Parts->SetActive(control != nullptr);
  if (isNewControl) PointAtNewControl(text, control);
  if (control) HighlightControl(*control);
}

// Moves the bright spot on the darkened screen to the control, and lets the control pulsate.
void UiTutorial::HighlightControl(RectNode& control) {
  Light->PointAt(control);
  const float pulse = static_cast<float>(std::sin(GameClock().now * ButtonPulseSpeed) + 1) / 2;
  control.SetScale(1 + ButtonScaleAdd * pulse);
}

void UiTutorial::PointAtNewControl(const std::string& text, RectNode* control) {
  StopHighlightingControl();
  promptedControl_ = control;
  PromptTextB->SetText(text);
  PromptArrow->SetTarget(control);
  SetTextVisible(true);
  if (auto* button = control ? control->Get<Button>() : nullptr)
    controlPressed_ = button->onClick.Subscribe([this] { PromptArrow->Self().SetOpacity(0); });
}

// Darkens everything except the control that the player should press. In the steps OpenTaskList and
// OpenTaskListAgain, the player sees the museum, and can look at it for a moment before it gets dark. In the
// other steps, a window such as the task list is open, and gets dark without delay.
void UiTutorial::DarkenSurroundings() {
  const bool isInMuseum = step_ == Step::OpenTaskList || step_ == Step::OpenTaskListAgain;
  if (!Parts->IsActiveSelf()) Parts->SetOpacity(kInitialOpacity);
  dimming_.Kill();
  dimming_ = FadeTo(*Parts, 1, isInMuseum ? kMuseumDarkeningSeconds : kScreenDarkeningSeconds)
                 .Delay(isInMuseum ? kSecondsBeforeDarkening : 0);
}

void UiTutorial::SetTextVisible(bool shown) {
  const float opacity = shown ? 1 : 0;
  PromptTextB->Self().ParentRect()->SetOpacity(opacity);
  PromptArrow->Self().SetOpacity(opacity);
}

void UiTutorial::StopHighlightingControl() {
  controlPressed_.End();
  if (const auto control = std::exchange(promptedControl_, nullptr)) control->SetScale(1);
}

}  // namespace Vantorel::Museum
