#pragma once

#include "museum/scripting/intents/LaunchIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// The main menu, where the player starts the game or signs in first. If the player still has to decide about
// the use of personal data, the menu opens the dialog for this.
class UiPreGameMenu : public Zelbrook::Vtui::UiElementInstance {
 public:
  Zelbrook::Vtui::UiElementRef FacebookLoginMessageUi, GdprDialog;
  Engine::Ref<Engine::Node> FacebookLoginButton, Buttons, LoggingInPanel;
  FIELDS_OF(UiElementInstance, FacebookLoginMessageUi, GdprDialog, FacebookLoginButton, Buttons,
            LoggingInPanel)

  void InvokeContinueToGame();
  void InvokeFacebookLogin();
  void InvokeResetProgress();
  METHODS_OF(UiElementInstance, InvokeContinueToGame, InvokeFacebookLogin, InvokeResetProgress)

 private:
  void OnEnable() override;
  void OnDisable() override { login_.End(); }
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void HandleLogin(bool success);
  void ShowLoggingIn(bool loggingIn);

  std::shared_ptr<PreGameMenuIntent> intent_;
  Engine::Subscription login_;
  Engine::Motion loginTimeLimit_;
};

// Asks whether advertisements may use the player's data.
class UiGdprDialog : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::string TermsOfServiceUrl, PrivacyPolicyUrl;
  FIELDS_OF(UiElementInstance, TermsOfServiceUrl, PrivacyPolicyUrl)

  void AcceptGdprTerms();
  void DeclineGdprTerms();
  void OpenTermsOfService();
  void OpenPrivacyPolicy();
  METHODS_OF(UiElementInstance, AcceptGdprTerms, DeclineGdprTerms, OpenTermsOfService, OpenPrivacyPolicy)
};

// A message with a button that ends the game.
class UiQuitDialog : public Zelbrook::Vtui::UiElementInstance {
 public:
  void Quit();
  METHODS_OF(UiElementInstance, Quit)
};

}  // namespace Vantorel::Museum
