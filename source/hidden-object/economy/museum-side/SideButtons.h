#pragma once

#include "hidden-object/core/player/PlayerRecord.h"
#include "ui/UiElementInstance.h"

namespace HiddenObject {

// A button at the side of the museum's screen. Each of these buttons is a separate screen of the user
// interface, and the first child node of that screen is the visible button.
class SideButton : public Zelbrook::Vtui::UiElementInstance {
 public:
  // Does nothing if a window has opened while the player's finger was on the button.
  void onBtnPressed();
  METHODS_OF(UiElementInstance, onBtnPressed)

 protected:
  const PlayerRecord& player = PlayerRecord::Instance();

  virtual void OpenTarget() = 0;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

// Opens the donation box and shows how full it is. The button appears when the box is unlocked, and jumps
// when the box is full.
class MetagameDonationBoxButton : public SideButton {
 public:
  std::string donationBoxUI;  // the name of the screen that the button opens
  Engine::Ref<Engine::RectNode> quarterFull, halfFull, threeQuartersFull, full, exclamation;
  FIELDS_OF(SideButton, donationBoxUI, quarterFull, halfFull, threeQuartersFull, full, exclamation)

  void CheckForFull();

  // Spare: nothing calls these at present.
  static void SetDonationBoxCoins(int coinsAmount);

 private:
  void OnCreate() override;
  void OpenTarget() override;
  bool IsWorthShowing() const override;
  void UpdateFillPictures();
};

// Opens the offers store. The button is hidden when the player has bought the removal of advertisements.
class MetagameNoAdsButton : public SideButton {
  void OpenTarget() override;
  bool IsWorthShowing() const override;
};

// Opens the prize wheel again if the player has closed it without spinning. This button makes a small jump
// when it appears with the intent text "jump".
class MetagameWheelButton : public SideButton {
  void OpenTarget() override;
  bool IsWorthShowing() const override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

class MetagameBoosterStoreButton : public SideButton {
  void OpenTarget() override;
};

// Arranges the visible buttons at the museum's side one after the other, without gaps.
class MetagameButtonsManager : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::vector<std::string> buttons;  // the names of their screens, in the order of their positions
  std::vector<Engine::Ref<Engine::RectNode>> positionsList;
  FIELDS_OF(UiElementInstance, buttons, positionsList)

  void UpdateState();

  // Spare: nothing calls these at present.
  // getHUDHeight returns 0 if there is no HUD.
  static float getHUDHeight();

 private:
  void OnCreate() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef&) override { UpdateState(); }
};

}  // namespace HiddenObject
