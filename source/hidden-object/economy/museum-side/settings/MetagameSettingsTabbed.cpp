/*
 * Drives the tabbed settings: one tab's content is visible at a time, and the switches write to
 * the game's shared settings. A tap on a tab raises its Selected event, which leads to SelectTab,
 * and OnStart takes the same path to show the first tab. The switches are loaded from the settings
 * each time their tab is selected. The store buttons close this screen before they open a store.
 */
#include "hidden-object/economy/museum-side/settings/MetagameSettingsTabbed.h"

#include "engine/application/Version.h"
#include "engine/base/Utf8.h"
#include "engine/files/Files.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "hidden-object/presentation/popups/RateUsPanel.h"
#include "services/device/Device.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;

namespace {

// Gives the suffix for the build number, so that the screen tells which configuration is in use.
// "N/A" becomes "n" and "DEV" becomes "d", while another name such as "TEST" is kept whole as
// "test".
std::string ConfigurationMark() {
  const std::string branch = ConfApi::GET_REMOTE_CONF();
  if (branch == "N/A") return "n";
  return branch == "DEV" ? "d" : ToLower(branch);
}

// Clears the state in memory first and then the files. A file that can't be deleted is only
// logged, and the loop goes on with the next one.
void ResetLevelData() {
  ReportInformation("onResetSuccess called");
  GameSO& game = Shared<GameSO>();
  game.resetAll();
  game.SetStarProgress(0);
  game.energyStoreUsed = false;
  for (const char* file : {"levels.json", "config.json", "config.dat", "levelConfig.json", "wheel.dat"}) {
    if (!Delete(DataFolder() / file)) ReportInformation("Could not delete the {}", file);
  }
}

}  // namespace

void MetagameSettingsTabbed::OnStart() {
  SettingsScreen::OnStart();
  build_txt->SetText(AppVersion() + ConfigurationMark());
  for (const auto& tab : Tabs) tab->Selected.Subscribe(*this, &MetagameSettingsTabbed::SelectTab);
  // Opens the first tab, so Tabs must not be empty. The order in the list decides which tab the
  // player sees first.
  SelectTab(*Tabs.front());
}

// The base class marks the selected tab, then the content follows its type. The type Offers
// belongs to contentStores.
void MetagameSettingsTabbed::SelectTab(const ui::SettingsTab& selectedTab) {
  using enum ui::SettingsTab::TabType;
  SettingsScreen::SelectTab(selectedTab);
  contentSettings->SetActive(selectedTab.Type == Settings);
  contentStores->SetActive(selectedTab.Type == Offers);
  contentSupport->SetActive(selectedTab.Type == Support);
  if (selectedTab.Type == Settings) UpdateSwitchesFromSettings();
}

// Sets the switches without raising their events. Otherwise loading the values would look like a
// tap and run the toggle methods below.
void MetagameSettingsTabbed::UpdateSwitchesFromSettings() {
  const auto& audio = RenovationGameApi::Metagame().AudioSettings;
  toggleSoundFXBtn->SetWithoutEvent(audio.SoundEffectsEnabled.Value());
  toggleMusicBtn->SetWithoutEvent(audio.MusicEnabled.Value());
  toggleNotificationBtn->SetWithoutEvent(RenovationGameApi::Services().NotificationsEnabled.Value());
}

// Copies the state of the switch to the setting, so the switch must already have changed when this
// is called.
void MetagameSettingsTabbed::SoundFXToggle() {
  RenovationGameApi::Metagame().AudioSettings.SoundEffectsEnabled.SetValue(toggleSoundFXBtn->on);
}

void MetagameSettingsTabbed::MusicToggle() {
  RenovationGameApi::Metagame().AudioSettings.MusicEnabled.SetValue(toggleMusicBtn->on);
}

void MetagameSettingsTabbed::ShowCoins() {
  Close();
  StoreLaunchers::ShowCoinStore();
}

void MetagameSettingsTabbed::ShowEnergy() {
  Close();
  StoreLaunchers::ShowEnergyStore(StoreLaunchers::RequiredLevel::None);
}

void MetagameSettingsTabbed::ShowBoosters() {
  Close();
  StoreLaunchers::ShowBoosterStoreFromMetagame();
}

// Waits until the share sheet closes. Only the result Copied brings up the message, because the
// other results put nothing on the clipboard that the player needs to hear about.
Routine MetagameSettingsTabbed::ShareLinkToGame() {
  auto& device = Shared<Services::Device>();
  const auto sheet = device.Share(
      Localisation::translate("Check out this Museum renovation game with Hidden objects, it's fun!"),
      device.AppStoreLink(device.AppIdentifier()));
  const Services::ShareResult result = co_await sheet;
  ReportInformation("Share Sheet was closed. Result code: {}", EnumText(result));
  if (result == Services::ShareResult::Copied) ShowCopiedMessage();
}

void MetagameSettingsTabbed::Rate() {
  StartRoutine(AskForReview("settings"));
}

// ResetLevelData is handed over as a callback and not called here, so this method by itself
// deletes nothing.
void MetagameSettingsTabbed::Reset() {
  ReportInformation("reset called");
  RenovationGameApi::Metagame().RequestResetProgress(ResetLevelData);
}

void MetagameSettingsTabbed::Exit() {
  UserInterface()->OnUnhandledBackButton.Raise();  // asks whether to quit the game, like the back key
}

}  // namespace HiddenObject
