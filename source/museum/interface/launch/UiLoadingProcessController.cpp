/*
 * Leads the player from the loading bar through the main menu into the game. Loading updates are
 * passed on to InitialLoader, until a PreGameMenuIntent replaces it with the intro animation and
 * then MainMenu. The menu gets an intent of its own, whose ContinueToGame comes back here, so that
 * this screen can start the game and play the transition before it closes.
 */
#include "museum/interface/launch/UiLoadingProcessController.h"

#include "engine/canvas/CanvasMotions.h"
#include "museum/data/MetagameSettings.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSpinnerFadeSeconds = 0.3, kSpinnerTurnSeconds = 1.2, kNewGameSeconds = 1;

}  // namespace

void UiLoadingProcessController::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  if (openingArguments && openingArguments->As<LoadingUpdateIntent>())
    UserInterface()->Open(InitialLoader, openingArguments);
  if (const auto menu = std::dynamic_pointer_cast<PreGameMenuIntent>(openingArguments))
    ReplaceLoadingBarWithMenu(menu);
}

void UiLoadingProcessController::ReplaceLoadingBarWithMenu(const std::shared_ptr<PreGameMenuIntent>& menu) {
  preGameMenuIntent_ = menu;
  // In this mode the game continues at once, without menu or transition.
  if (MetagameSettings::Current().WebToolingMode) {
    menu->ContinueToGame();
    return Close();
  }
  UserInterface()->Close(InitialLoader);
  StartRoutine(ShowMainMenu());
}

void UiLoadingProcessController::OnCloseAnimationBegin() {
  // Otherwise ShowMainMenu could still open the menu after it was closed here.
  StopRoutines();
  if (!UserInterface()) return;  // the program is ending
  UserInterface()->Close(InitialLoader);
  UserInterface()->Close(MainMenu);
}

Routine UiLoadingProcessController::ShowMainMenu() {
  co_await Intro->TransitionToMainMenu();
  const auto menu = std::make_shared<PreGameMenuIntent>();
  menu->ContinueToGame = [self = Ref(*this)] {
    if (self) self->ContinueToGame();
  };
  menu->ReadyCallback = preGameMenuIntent_->ReadyCallback;
  menu->FacebookManager = preGameMenuIntent_->FacebookManager;
  UserInterface()->Open(MainMenu, menu);
}

void UiLoadingProcessController::ContinueToGame() {
  // A second call must not start the game and the transition again.
  if (std::exchange(hasContinued_, true)) return;
  UserInterface()->Close(MainMenu);
  preGameMenuIntent_->ContinueToGame();
  StartRoutine(PlayTransitionToGame());
}

Routine UiLoadingProcessController::PlayTransitionToGame() {
  using enum PreGameMenuIntent::TransitionType;
  Motion fadeIn = FadeInLoadingSpinner();
  const auto gameIsLoaded = preGameMenuIntent_->ReadyCallback;
  const PreGameMenuIntent::TransitionType transition = co_await gameIsLoaded;
  // The game may be ready before the fade-in of 0.3 seconds ends, and then both fades would change
  // the opacity at the same time.
  fadeIn.Kill();
  FadeTo(*LoadingSpinner, 0, kSpinnerFadeSeconds).Eased(Ease::QuadEaseInOut);
  if (transition == NewGame) co_await Seconds{kNewGameSeconds};
  if (transition == Continue) co_await Intro->TransitionToGame();
  Close();
}

Motion UiLoadingProcessController::FadeInLoadingSpinner() {
  LoadingSpinner->SetActive(true);
  TurnTo(*LoadingSpinner, -360, kSpinnerTurnSeconds).Eased(Ease::Linear).Loops(-1);
  // Only the fade is returned, so the caller can stop it without stopping the rotation.
  return FadeTo(*LoadingSpinner, 1, kSpinnerFadeSeconds).From(0).Eased(Ease::QuadEaseInOut);
}

}  // namespace Vantorel::Museum
