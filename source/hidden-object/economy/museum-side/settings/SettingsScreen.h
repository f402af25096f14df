#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "game-bridge/Records.h"
#include "hidden-object/economy/museum-side/settings/SettingsTab.h"
#include "ui/UiElementInstance.h"

namespace HiddenObject {

// The base class of MetagameSettingsTabbed, the museum's settings, and of MetagameSettingsPanel, an older
// version of them. It contains what both have in common: the player's account, help and the offers. The
// screen is created again each time it is opened, so it must not store anything itself.
class SettingsScreen : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::vector<Engine::Ref<ui::SettingsTab>> Tabs;
  Engine::Ref<Engine::Text> playerID_txt, build_txt, login_txt;
  FIELDS_OF(UiElementInstance, Tabs, playerID_txt, build_txt, login_txt)

  virtual void SelectTab(const ui::SettingsTab& selectedTab);
  virtual void ShowHelp();
  void ShowOffers();
  void LogIn();
  void CopyPlayerId();
  METHODS_OF(UiElementInstance, ShowHelp, ShowOffers, LogIn, CopyPlayerId)

 protected:
  void OnStart() override;
  static void SetNotifications(bool on);
  void ShowCopiedMessage();

 private:
  void OnCloseAnimationBegin() override { Self().SetInteractable(false); }
  void ShowAccount();
  void OnLoginStateChanged(const Vantorel::RenovationGame::PlayerServiceLoginState& state);

  void ReportLoginToAnalytics(bool success);

  bool awaitsLogin_ = false;
  Engine::Motion loginFailureReport_;
};

}  // namespace HiddenObject
