/*
 * Handles what the settings screens share: the account texts, login, help, notifications and the
 * way to the offers. OnStart shows the account and then listens for login changes, each of which
 * refreshes the texts. A login started here also sets awaitsLogin_, and the next changes decide
 * whether success or failure is reported to analytics.
 */
#include "hidden-object/economy/museum-side/settings/SettingsScreen.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/device/NotificationManager.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "services/cloud/SignIn.h"
#include "services/device/Device.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;

namespace {

// How long a login may still follow a signed-out state before it counts as failed.
constexpr double kAccountChangeSeconds = 20;

// Gives "N/A" both without a connection and when the id is still empty, so the screen and the
// clipboard get the same text.
std::string PlayerId() {
  const PlayerServiceLoginState& login = RenovationGameApi::Services().PlayerLoginState;
  return login.Connected && !login.PlayerId.empty() ? login.PlayerId : "N/A";
}

// Asks the sign-in service, because PlayerLoginState also counts an anonymous account as a login.
bool IsLoggedIn() {
  const auto user = Shared<Services::SignIn>().CurrentUser();
  return user && !user->IsAnonymous();
}

}  // namespace

void SettingsScreen::OnStart() {
  ShowAccount();
  RenovationGameApi::Services().PlayerLoginStateChanged.Subscribe(*this,
                                                                  &SettingsScreen::OnLoginStateChanged);
}

void SettingsScreen::SelectTab(const ui::SettingsTab& selectedTab) {
  // Compares addresses, so the argument must be one of the objects in Tabs. A copy would leave
  // every tab unselected.
  for (const auto& tab : Tabs) tab->SetSelected(tab.Get() == &selectedTab);
}

void SettingsScreen::ShowAccount() {
  login_txt->SetText(IsLoggedIn() ? Localisation::translate("Connected")
                                  : Localisation::translate("Connect"));
  playerID_txt->SetText(Localisation::translate("Player ID:") + " " + PlayerId());
}

void SettingsScreen::LogIn() {
  if (IsLoggedIn()) return;
  // Set before the request, so that a state change raised during the request already counts as its
  // answer.
  awaitsLogin_ = true;
  RenovationGameApi::Services().RequestServiceLogin(LoginService{});
}

void SettingsScreen::OnLoginStateChanged(const PlayerServiceLoginState&) {
  ShowAccount();
  if (!awaitsLogin_) return;
  // Drops the timer of an earlier change, so that one login gives one report. If a signed-out
  // state arrives at 0 seconds and the login at 5, the timer is stopped and only the success is
  // reported.
  loginFailureReport_.Kill();
  if (IsLoggedIn()) return ReportLoginToAnalytics(true);
  // A player who changes to another account is signed out for a moment. So report a failure only if no login
  // follows.
  loginFailureReport_ = After(kAccountChangeSeconds, [this] { ReportLoginToAnalytics(false); });
}

// Clearing the flag ends the wait. Later state changes then only refresh the texts until LogIn is
// called again.
void SettingsScreen::ReportLoginToAnalytics(bool success) {
  awaitsLogin_ = false;
  GameAnalytics::AF_FB_Login(success);
}

void SettingsScreen::CopyPlayerId() {
  ReportInformation("Coping to clipboard: {}", PlayerId());
  Shared<Services::Device>().CopyToClipboard(PlayerId());
  ShowCopiedMessage();
}

void SettingsScreen::ShowCopiedMessage() {
  UserInterface()->TriggerOpen("Toast", Localisation::translate("Copied to the clipboard"));
}

// Stores the choice and passes it on to the notification manager. Both are needed, because the
// screens read only the stored setting.
void SettingsScreen::SetNotifications(bool on) {
  RenovationGameApi::Services().NotificationsEnabled.SetValue(on);
  NotificationManager::Instance().toggleNotifications(on);
}

void SettingsScreen::ShowHelp() {
  TriggerOpen("FeedbackForm");
  GameAnalytics::AF_FeedbackSubmit();
}

void SettingsScreen::ShowOffers() {
  Close();
  StoreLaunchers::OpenOfferStore();
}

}  // namespace HiddenObject
