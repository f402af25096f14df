#pragma once

#include "engine/canvas/Switch.h"
#include "engine/canvas/Text.h"
#include "game-bridge/Records.h"
#include "ui/UiElementInstance.h"

namespace HiddenObject {

// The settings as the museum shows them: switches, the ways to the stores, and support. It keeps nothing
// itself, and is made anew each time.
class MetagameSettingsTabbed : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Switch> toggleSoundFXBtn, toggleMusicBtn, toggleNotificationBtn;
  Engine::Ref<Engine::Text> playerID_txt, build_txt, login_txt;
  FIELDS_OF(UiElementInstance, toggleSoundFXBtn, toggleMusicBtn, toggleNotificationBtn, playerID_txt,
            build_txt, login_txt)

  void ShowOffers();
  void ShowCoins();
  void ShowEnergy();
  void ShowBoosters();
  void LogIn();
  void CopyPlayerId();
  void ShowHelp();
  void Rate();
  void Share();
  void Reset();
  void Exit();
  METHODS_OF(UiElementInstance, ShowOffers, ShowCoins, ShowEnergy, ShowBoosters, LogIn, CopyPlayerId,
             ShowHelp, Rate, Share, Reset, Exit)

 private:
  void OnStart() override;
  void OnCloseAnimationBegin() override { Self().SetInteractable(false); }
  void SetUpSwitches();
  void ShowAccount();
  void OnLoginStateChanged(const Vantorel::RenovationGame::PlayerServiceLoginState& state);
  void Copy(const std::string& text);

  bool hasAskedForLogin_ = false;
};

}  // namespace HiddenObject
