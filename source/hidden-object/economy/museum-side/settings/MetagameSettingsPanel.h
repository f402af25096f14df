#pragma once

#include "hidden-object/economy/museum-side/settings/SettingsScreen.h"
#include "hidden-object/presentation/kit/ToggleButton.h"

namespace HiddenObject {

// An older version of the museum's settings, with everything on one page. The gallery (./play --gallery)
// shows it on the page "Older".
class MetagameSettingsPanel : public SettingsScreen {
 public:
  Engine::Ref<ToggleButton> soundBtn, musicBtn;
  Engine::Ref<Engine::Text> notifications_txt;
  Engine::Ref<Engine::RectNode> notifBellStrikethrough;
  std::string BoosterStoreMetagame;  // the name of the screen that ShowBoosters opens
  FIELDS_OF(SettingsScreen, soundBtn, musicBtn, notifications_txt, notifBellStrikethrough,
            BoosterStoreMetagame)

  void toggleNotifications();
  void ShowBoosters();
  void Rate() { StartRoutine(AskForReview()); }
  METHODS_OF(SettingsScreen, toggleNotifications, ShowBoosters, Rate)

 private:
  void OnStart() override;
  void ShowHelp() override;
  void ShowWhetherNotificationsAreOn();
  static Engine::Routine AskForReview();
};

}  // namespace HiddenObject
