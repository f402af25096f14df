/*
 * Handles the buttons of the main menu, of the dialog about personal data and of the dialog for
 * quitting. Starting the game is left to the ContinueToGame callback of the intent that opened the
 * menu. A login hides the buttons until HandleLogin gets a result, either from the login event,
 * which is subscribed while the menu is enabled, or from a timeout, which counts as a failure.
 */
#include "museum/interface/launch/UiPreGameMenu.h"

#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/account/FacebookManager.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/text/Localization.h"
#include "services/device/Device.h"
#include "ui/VtUserInterface.h"
#include "utils/Log.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;
using RenovationGame::RenovationGameApi;

namespace {

constexpr double kLoginTimeoutSeconds = 20;

}  // namespace

void UiPreGameMenu::OnEnable() {
  login_ = FacebookManager::OnLogin().Subscribe([this](bool success) { HandleLogin(success); });
}

void UiPreGameMenu::HandleIntent(const UiIntentRef& openingArguments) {
  // An intent of another type keeps the earlier one, so InvokeContinueToGame still has its
  // callback.
  if (auto menu = std::dynamic_pointer_cast<PreGameMenuIntent>(openingArguments)) intent_ = std::move(menu);
  FacebookLoginButton->SetActive(!PlayerService::IsPlayerSignedIntoFacebook());
  RenovationGameApi::Services().RequiresDataConsentOptIn(
      [self = Ref(*this)] {
        if (self) self->UserInterface()->Open(self->GdprDialog);
      },
      [] { Zelbrook::Utils::Log::Production("GDPR Opt-in not required (or already opted-in)"); });
  Self().Find("ResetButton")->SetActive(false);  // players can reset their progress in the settings instead
}

void UiPreGameMenu::InvokeContinueToGame() {
  if (intent_ && intent_->ContinueToGame) intent_->ContinueToGame();
}

void UiPreGameMenu::InvokeFacebookLogin() {
  if (!intent_ || !IsOpen()) return;
  ShowLoggingIn(true);
  // This timeout is in game time, which is paused while the player is asked for permissions.
  loginTimeLimit_ = After(kLoginTimeoutSeconds, [this] { HandleLogin(false); });
  // Comes after the start of the timeout, so that even an immediate result can stop it.
  FacebookManager::Login();
}

void UiPreGameMenu::InvokeResetProgress() {
  RenovationGameApi::Metagame().RequestResetProgress({});
}

void UiPreGameMenu::HandleLogin(bool success) {
  // Without this, the timeout would report a failure although a result has already arrived. A
  // success that arrives after the timeout is still handled and opens its own message.
  loginTimeLimit_.Kill();
  ShowLoggingIn(false);
  // After a failure the button stays, so the player can try again.
  if (success) FacebookLoginButton->SetActive(false);
  const std::string message = success ? Localized("You're signed in.") : Localized("You're not signed in.");
  UserInterface()->Open(FacebookLoginMessageUi, UiIntentFactory::CreateString(message));
}

void UiPreGameMenu::ShowLoggingIn(bool loggingIn) {
  Buttons->SetActive(!loggingIn);
  LoggingInPanel->SetActive(loggingIn);
}

void UiGdprDialog::AcceptGdprTerms() {
  // A tap that arrives when the dialog is no longer open must not send or log an answer.
  if (!IsOpen()) return;
  RenovationGameApi::Services().ServiceTermsOptIn();
  PlayerService::LogEvent(PlayerService::EVT_PRIVACY_ACCEPT);
  Close();
}

void UiGdprDialog::DeclineGdprTerms() {
  if (!IsOpen()) return;
  RenovationGameApi::Services().ServiceTermsOptOut();
  PlayerService::LogEvent(PlayerService::EVT_PRIVACY_DECLINE);
  Close();
}

void UiGdprDialog::OpenTermsOfService() {
  Shared<Services::Device>().OpenUrl(TermsOfServiceUrl);
  PlayerService::LogEvent("privacy_view_tos");
}

void UiGdprDialog::OpenPrivacyPolicy() {
  Shared<Services::Device>().OpenUrl(PrivacyPolicyUrl);
  PlayerService::LogEvent("privacy_view_pp");
}

void UiQuitDialog::Quit() {
  World::Current().Quit();
}

}  // namespace Vantorel::Museum
