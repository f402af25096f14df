/*
 * Connects the settings screen to the audio and notification settings, the player's account and
 * the stores. OnStart fills in the switches and texts, and subscribes to login changes, which
 * refresh the account texts later. The store methods close this screen before they open a store.
 * Share and CopyPlayerId both go through Copy, which confirms with a toast.
 */
#include "hidden-object/economy/museum-side/MetagameSettingsTabbed.h"

#include "engine/application/Version.h"
#include "engine/base/Utf8.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/FA.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/device/NotificationManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "hidden-object/presentation/popups/RateUsPanel.h"
#include "services/cloud/SignIn.h"
#include "services/device/Device.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;

namespace {

std::string PlayerId() {
  const PlayerServiceLoginState& login = RenovationGameApi::Services().PlayerLoginState;
  // Without a connection, the label and CopyPlayerId both get "N/A".
  return login.Connected ? login.PlayerId : "N/A";
}

// The bridge counts an anonymous account as a login too.
bool IsLoggedIn() {
  const auto user = Shared<Services::SignIn>().CurrentUser();
  return user && !user->IsAnonymous();
}

std::string BranchMark() {
  const std::string branch = ConfApi::GET_REMOTE_CONF();
  // The mark is appended directly to the version: "n" if there is no branch name, "d" for "DEV",
  // and otherwise the name in lower case, so "TestB" gives "testb".
  if (branch == "N/A") return "n";
  return branch == "DEV" ? "d" : ToLower(branch);
}

void ForgetLevels() {
  Shared<GameSO>().resetAll();
  Shared<GameSO>().energyStoreUsed = false;
  // The files are deleted as well as the state in memory being reset, since either could bring old
  // progress back.
  for (const char* file : {"levels.json", "config.json", "config.dat", "levelConfig.json", "wheel.dat"})
    Delete(DataFolder() / file);
}

}  // namespace

void MetagameSettingsTabbed::OnStart() {
  SetUpSwitches();
  ShowAccount();
  RenovationGameApi::Services().PlayerLoginStateChanged.Subscribe(
      *this, &MetagameSettingsTabbed::OnLoginStateChanged);
  build_txt->SetText(AppVersion() + BranchMark());
}

void MetagameSettingsTabbed::SetUpSwitches() {
  const auto bind = [this](Switch& toggle, Zelbrook::Utils::Boxed<bool>& setting) {
    // The stored value is shown silently, so that opening the screen doesn't count as a change by
    // the player.
    toggle.SetSilently(setting.Value());
    // The setting is captured by reference, so it has to outlive this subscription. The settings
    // bound below belong to the game's API and not to this screen.
    toggle.onChange.Subscribe(*this, [&setting](bool on) { setting.SetValue(on); });
  };
  bind(*toggleSoundFXBtn, RenovationGameApi::Metagame().AudioSettings.SoundEffectsEnabled);
  bind(*toggleMusicBtn, RenovationGameApi::Metagame().AudioSettings.MusicEnabled);
  bind(*toggleNotificationBtn, RenovationGameApi::Services().NotificationsEnabled);
  // This is a second subscriber on the same switch: bind() stores the choice, and this one passes
  // it to the notification manager.
  toggleNotificationBtn->onChange.Subscribe(
      *this, [](bool on) { NotificationManager::Instance().toggleNotifications(on); });
}

void MetagameSettingsTabbed::ShowAccount() {
  login_txt->SetText(IsLoggedIn() ? Localisation::translate("Connected")
                                  : Localisation::translate("Connect"));
  playerID_txt->SetText(Localisation::translate("Player ID:") + " " + PlayerId());
}

void MetagameSettingsTabbed::LogIn() {
  if (IsLoggedIn()) return;
  // Set before the request, because the login state could already change during that call.
  hasAskedForLogin_ = true;
  RenovationGameApi::Services().RequestServiceLogin(LoginService{});
}

void MetagameSettingsTabbed::OnLoginStateChanged(const PlayerServiceLoginState&) {
  ShowAccount();
  // Login changes that happen before the player has asked for a login here aren't reported. The
  // current state is passed on, so an attempt that leaves the account anonymous is reported as
  // false.
  if (hasAskedForLogin_) FA::AF_FB_Login(IsLoggedIn());
}

void MetagameSettingsTabbed::ShowOffers() {
  // Nothing after Close() uses this object: the stores are opened through StoreLaunchers. The next
  // three methods follow the same order.
  Close();
  StoreLaunchers::OpenOfferStore();
}

void MetagameSettingsTabbed::ShowCoins() {
  Close();
  StoreLaunchers::ShowCoinStore();
}

void MetagameSettingsTabbed::ShowEnergy() {
  Close();
  StoreLaunchers::ShowEnergyStore(true);
}

void MetagameSettingsTabbed::ShowBoosters() {
  Close();
  StoreLaunchers::ShowBoosterStoreFromMetagame();
}

void MetagameSettingsTabbed::CopyPlayerId() {
  Copy(PlayerId());
}

// A desktop has no sheet for sharing: the player pastes the invitation wherever they like.
void MetagameSettingsTabbed::Share() {
  const auto& device = Shared<Services::Device>();
  Copy(Localisation::translate("Check out this Museum renovation game with Hidden objects, it's fun!") + " " +
       device.StoreLink(device.AppIdentifier()));
}

void MetagameSettingsTabbed::Copy(const std::string& text) {
  Shared<Services::Device>().CopyToClipboard(text);
  UserInterface()->TriggerOpen("Toast", Localisation::translate("Copied to the clipboard"));
}

void MetagameSettingsTabbed::ShowHelp() {
  TriggerOpen("FeedbackForm");
  FA::AF_FeedbackSubmit();
}

void MetagameSettingsTabbed::Rate() {
  // The request for a rating runs as a routine of this widget, so this method returns without
  // waiting for the player's answer.
  StartRoutine(AskForReview("settings"));
}

void MetagameSettingsTabbed::Reset() {
  // ForgetLevels is passed on, not called, so pressing the button doesn't delete the level data by
  // itself. That happens when the museum's reset calls it.
  RenovationGameApi::Metagame().RequestResetProgress(ForgetLevels);
}

void MetagameSettingsTabbed::Exit() {
  World::Current().Quit();
}

}  // namespace HiddenObject
