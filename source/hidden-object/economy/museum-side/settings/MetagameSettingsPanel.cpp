/*
 * Shows the settings on a single page and writes changes straight back to the game's shared
 * settings. OnStart lets the base class fill in the account, then connects the two audio toggles
 * to their settings. Notifications have no toggle of their own: a label and a strikethrough are
 * redrawn from the stored setting after each change.
 */
#include "hidden-object/economy/museum-side/settings/MetagameSettingsPanel.h"

#include "engine/application/Version.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/text/Localisation.h"
#include "services/store/Review.h"

namespace HiddenObject {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

// The toggle gets its state before its handler, so this first change isn't written back through
// the new handler. The handler keeps a reference to the setting, which must therefore outlive the
// toggle.
void ConnectToggle(ToggleButton& toggle, Zelbrook::Utils::Boxed<bool>& setting, const char* logLine) {
  setting.Value() ? toggle.switchOn() : toggle.switchOff();
  toggle.onToggle = [&setting, logLine](bool on) {
    ReportInformation("{}{}", logLine, on);
    setting.SetValue(on);
  };
}

bool NotificationsAreOn() {
  return RenovationGameApi::Services().NotificationsEnabled.Value();
}

}  // namespace

void MetagameSettingsPanel::OnStart() {
  SettingsScreen::OnStart();
  build_txt->SetText(AppVersion());
  auto& audio = RenovationGameApi::Metagame().AudioSettings;
  ConnectToggle(*soundBtn, audio.SoundEffectsEnabled, "Turning sound: ");
  ConnectToggle(*musicBtn, audio.MusicEnabled, "Turing music: ");
  ReportInformation("Settings SFX is on: {}", soundBtn->isOn);
  ReportInformation("Settings Music is on: {}", musicBtn->isOn);
  ShowWhetherNotificationsAreOn();
}

// The new value is the opposite of the stored one, not of what the label shows. The label is then
// read from the setting again, so the two can't drift apart.
void MetagameSettingsPanel::toggleNotifications() {
  SetNotifications(!NotificationsAreOn());
  ShowWhetherNotificationsAreOn();
}

void MetagameSettingsPanel::ShowWhetherNotificationsAreOn() {
  const bool areOn = NotificationsAreOn();
  const std::string label =
      areOn ? Localisation::translate("Notifications: On") : Localisation::translate("Notifications: Off");
  notifications_txt->SetText(label);
  notifBellStrikethrough->SetActive(!areOn);
}

void MetagameSettingsPanel::ShowBoosters() {
  Close();
  TriggerOpen(BoosterStoreMetagame);
}

void MetagameSettingsPanel::ShowHelp() {
  ReportInformation("Show help called");
  SettingsScreen::ShowHelp();
}

// The dialog needs a token, which is requested first. If the request fails, the routine logs the
// error and ends, so AF_Rate counts only attempts that reached ShowReviewDialog, whatever the
// player does there.
Routine MetagameSettingsPanel::AskForReview() {
  const auto request = co_await Shared<Services::Review>().RequestReviewDialogToken();
  if (!request.Succeeded()) {
    ReportInformation("Could not show the rating prompt!");
    ReportInformation("{}", request.error);
    co_return;
  }
  ReportInformation("{}", request.value);
  Shared<Services::Review>().ShowReviewDialog(request.value);
  GameAnalytics::AF_Rate();
}

}  // namespace HiddenObject
