#pragma once

#include "hidden-object/core/player/PlayerRecord.h"
#include "ui/UiElementInstance.h"

namespace HiddenObject {

// One of the buttons at the museum's side. Each is a screen of its own, whose first child is the button.
class SideButton : public Zelbrook::Vtui::UiElementInstance {
 public:
  // Not when somebody has come in front while the finger was down.
  void onBtnPressed();
  METHODS_OF(UiElementInstance, onBtnPressed)

 protected:
  const PlayerRecord& player = PlayerRecord::Instance();

  virtual void Follow() = 0;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

// Shows how full the donation box is, once it is unlocked, and jumps when it is full.
class MetagameDonationBoxButton : public SideButton {
 public:
  std::string donationBoxUI;  // an address
  Engine::Ref<Engine::RectNode> quarterFull, halfFull, threeQuartersFull, full, exclamation;
  FIELDS_OF(SideButton, donationBoxUI, quarterFull, halfFull, threeQuartersFull, full, exclamation)

  void CheckForFull();

  // Spare: nothing calls these at present.
  static void SetDonationBoxCoins(int coinsAmount);

 private:
  void OnCreate() override;
  void Follow() override;
  bool IsWorthShowing() const override;
  void ShowFill();
};

// Leads to the offers for as long as there are advertisements to be rid of.
class MetagameNoAdsButton : public SideButton {
  void Follow() override;
  bool IsWorthShowing() const override;
};

// Brings back the wheel that was closed without a spin. It jumps when it is opened with the text "jump".
class MetagameWheelButton : public SideButton {
  void Follow() override;
  bool IsWorthShowing() const override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

class MetagameBoosterStoreButton : public SideButton {
  void Follow() override;
};

// Packs the side buttons that are open into its slots, so that no gap is left.
class MetagameButtonsManager : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::vector<std::string> buttons;  // their addresses, in the order in which they take the slots
  std::vector<Engine::Ref<Engine::RectNode>> positionsList;
  FIELDS_OF(UiElementInstance, buttons, positionsList)

  void UpdateState();

  // Spare: nothing calls these at present.
  // 0 without a HUD.
  static float getHUDHeight();

 private:
  void OnCreate() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef&) override { UpdateState(); }
};

}  // namespace HiddenObject
