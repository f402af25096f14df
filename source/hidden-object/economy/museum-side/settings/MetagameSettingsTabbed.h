/*
 * Declares the tabbed settings screen, which adds tab contents, switches and store buttons to the
 * account, help and offers that it inherits from SettingsScreen.
 */
#pragma once

#include "hidden-object/economy/museum-side/settings/SettingsScreen.h"

namespace HiddenObject {

// The museum's settings. The three tabs contain switches, buttons that open the stores, and support.
class MetagameSettingsTabbed : public SettingsScreen {
 public:
  // SelectTab keeps just the one that matches the selected tab active.
  Engine::Ref<Engine::RectNode> contentSettings, contentStores, contentSupport;
  Engine::Ref<Engine::Switch> toggleSoundFXBtn, toggleMusicBtn, toggleNotificationBtn;
  FIELDS_OF(SettingsScreen, contentSettings, contentStores, contentSupport, toggleSoundFXBtn, toggleMusicBtn,
            toggleNotificationBtn)

  void SelectTab(const ui::SettingsTab& selectedTab) override;

  void SoundFXToggle();
  void MusicToggle();
  // Goes through the base class, because the notification manager must be told as well as the
  // setting. The two audio switches only write their settings.
  void NotificationToggle() { SetNotifications(toggleNotificationBtn->on); }
  void ShowCoins();
  void ShowEnergy();
  void ShowBoosters();
  void Rate();
  void Share() { StartRoutine(ShareLinkToGame()); }
  void Reset();
  void Exit();
  METHODS_OF(SettingsScreen, SoundFXToggle, MusicToggle, NotificationToggle, ShowCoins, ShowEnergy,
             ShowBoosters, Rate, Share, Reset, Exit)

 private:
  void OnStart() override;
  void UpdateSwitchesFromSettings();
  Engine::Routine ShareLinkToGame();
};

}  // namespace HiddenObject
