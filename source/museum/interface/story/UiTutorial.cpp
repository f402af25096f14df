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
constexpr double kSecondsOfLight = 2;  // for the museum, and the camera that draws back in it
constexpr double kSecondsToDim = 0.8, kSecondsToShade = 0.2;  // the museum, and what lies behind a window
constexpr float kFirstGlimpse = 0.01f;                        // it is there from its first frame

}  // namespace

void UiTutorial::HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) {
  if (step_ == Step::InLevel) return;
  lastIntent_ = std::dynamic_pointer_cast<TutorialIntent>(intent);
  if (!lastIntent_) return Close();
  if (TaskManager::AutomateAllInteraction() || (lastIntent_->Phase != 1 && lastIntent_->Phase != 2)) {
    lastIntent_->Continue();
    return Close();
  }
  turn_.emplace(Asker::Lesson);
  SetPrompt("", nullptr);
  lastIntent_->Phase == 1 ? StartFirstLevel() : Begin(Step::OpenListAgain);
}

// Asking for a level closes all screens, so the caption comes after it, and this one opens itself again.
void UiTutorial::StartFirstLevel() {
  step_ = Step::InLevel;
  RenovationGameApi::Gameplay().RequestGameplayLevel(BalanceManager::GetBalance(BalanceManager::kLevel));
  UserInterface()->TriggerOpen(kCaption, UiTextTransition::CreateTransitionIntent());
  museumHides_ = RenovationGameApi::Metagame().GameRequestedHide.Subscribe([this] { HideTextTransition(); });
  Zelbrook::Utils::CoroutineDirector::StartCoroutine(ContinueAfterLevel(*this));
}

void UiTutorial::HideTextTransition() {
  museumHides_.End();
  if (IsShowing(kCaption)) UserInterface()->TryGetInstance(kCaption)->HideImmediatelyAndClose();
}

// Not at MetagameTransitionFinished: that waits for the story to rest, and the story for this lesson.
Routine UiTutorial::ContinueAfterLevel(Ref<UiTutorial> lesson) {
  co_await Until([] { return MetagameState::Current().IsShown(); });
  if (!lesson) co_return;
  lesson->HideTextTransition();
  lesson->OpenItself();
  lesson->Begin(Step::OpenList);
}

void UiTutorial::Begin(Step step) {
  lastIntent_->Continue();
  step_ = step;
  Light->Shut();
  if (!IsOpen() || !Control(BottomMetaUi, TaskButtonId)) Leave(Step::Done);
}

void UiTutorial::OnFrame() {
  const MetagameSettings& settings = MetagameSettings::Current();
  switch (step_) {
    case Step::OpenList:
      return LeadToTask(settings.TutorialTask1, Step::CompleteTask);
    case Step::CompleteTask:
      if (!IsShowing(TasksUi))
        return Leave(TaskRunner::IsRunning(settings.TutorialTask1) ? Step::TaskPlays : Step::Done);
      return SetPrompt(Localized("Complete the task!"), CompleteButton(settings.TutorialTask1));
    case Step::OpenListAgain:
      return LeadToTask(settings.TutorialTask2, Step::SelectTask);
    case Step::SelectTask:
      if (!IsShowing(TasksUi) || IsShowing(MoreStarsUi)) {
        step_ = Step::PlayLevel;
        return;
      }
      return SetPrompt(Localized("Select the next task"), CompleteButton(settings.TutorialTask2));
    case Step::PlayLevel:
      if (!IsShowing(MoreStarsUi)) return Leave(Step::Done);
      return SetPrompt(Localized("Play the level to earn another star"), Control(MoreStarsUi, "PlayButton"));
    case Step::InLevel:
    case Step::TaskPlays:
    case Step::Done:
      return;
  }
}

void UiTutorial::LeadToTask(TaskId taskId, Step next) {
  if (IsShowing(TasksUi) && CompleteButton(taskId)) {
    step_ = next;
    return;
  }
  const bool canBeOpened = IsShowing(BottomMetaUi) && !IsShowing(TasksUi);
  SetPrompt(Localized("Open the Task List"), canBeOpened ? Control(BottomMetaUi, TaskButtonId) : nullptr);
}

void UiTutorial::Leave(Step step) {
  step_ = step;
  Light->OpenWide();
  Close();
}

// Closed by somebody else, it must not leave the task notices switched off.
void UiTutorial::OnCloseAnimationBegin() {
  if (step_ == Step::InLevel) return;
  // A level's doors close behind it.
  if (IsAlive() && !MetagameState::Current().IsShown()) ShowWords(false);
  if (step_ != Step::TaskPlays) {
    step_ = Step::Done;
    turn_.reset();
  }
  LetGoOfControl();
}

bool UiTutorial::IsShowing(const std::string& screen) const {
  const auto* panel = UserInterface()->TryGetInstance(screen);
  return panel && panel->IsOpen();
}

RectNode* UiTutorial::Control(const std::string& screen, const std::string& id) const {
  const auto* panel = UserInterface()->TryGetInstance(screen);
  const auto* control = panel ? panel->TryGetComponent(id) : nullptr;
  return control ? dynamic_cast<RectNode*>(&control->Self()) : nullptr;
}

RectNode* UiTutorial::CompleteButton(TaskId taskId) const {
  return Control(TasksUi, CompleteTaskButtonPrefix + fmt::to_string(taskId));
}

// Whoever else is in front, such as the question whether to quit, is not to be darkened.
bool UiTutorial::IsInFront(const RectNode& control) {
  const Object* front = Turns::Current().InFront();
  return !front || control.GetInParents<UiElementInstance>() == front;
}

void UiTutorial::SetPrompt(const std::string& text, RectNode* control) {
  if (control && !IsInFront(*control)) control = nullptr;
  if (control && control != control_.Get()) Darken();
  Parts->SetActive(control != nullptr);
  if (control != control_.Get()) {
    LetGoOfControl();
    control_ = control;
    PromptTextB->SetText(text);
    PromptArrow->SetTarget(control);
    ShowWords(true);
    if (auto* button = control ? control->Get<Button>() : nullptr)
      controlPressed_ = button->onClick.Subscribe([this] { PromptArrow->Self().SetOpacity(0); });
  }
  if (!control) return;
  Light->FallOn(*control);
  control->SetScale(1 + ButtonScaleAdd *
                            static_cast<float>(std::sin(GameClock().now * ButtonPulseSpeed) + 1) / 2);
}

// What lies behind a window that she opens in the first light is dim at once, as behind any other.
void UiTutorial::Darken() {
  const bool isInMuseum = step_ == Step::OpenList || step_ == Step::OpenListAgain;
  if (!Parts->IsActiveSelf()) Parts->SetOpacity(kFirstGlimpse);
  dimming_.Kill();
  dimming_ =
      FadeTo(*Parts, 1, isInMuseum ? kSecondsToDim : kSecondsToShade).Delay(isInMuseum ? kSecondsOfLight : 0);
}

void UiTutorial::ShowWords(bool shown) {
  const float opacity = shown ? 1 : 0;
  PromptTextB->Self().ParentRect()->SetOpacity(opacity);
  PromptArrow->Self().SetOpacity(opacity);
}

void UiTutorial::LetGoOfControl() {
  controlPressed_.End();
  if (const auto control = std::exchange(control_, nullptr)) control->SetScale(1);
}

}  // namespace Vantorel::Museum
