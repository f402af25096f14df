#pragma once

#include "hidden-object/core/player/PlayerRecord.h"
#include "ui/UiElementInstance.h"

namespace HiddenObject {

// A button near the edge of the screen in the museum. The user interface treats each of these buttons as a
// separate screen, which is opened by name. The first child node of that screen is the visible button.
class SideButton : public Zelbrook::Vtui::UiElementInstance {
 public:
  // Does nothing while something must not be interrupted, such as the story.
  void onBtnPressed();
  METHODS_OF(UiElementInstance, onBtnPressed)

 protected:
  const PlayerRecord& player = PlayerRecord::Instance();

  virtual void OpenLinkedWindow() = 0;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
};

// Opens the donation box and shows how full it is. The button appears when the box is unlocked, and jumps
// when the box is full.
class MetagameDonationBoxButton : public SideButton {
 public:
  std::string donationBoxUI;  // the name of the screen that the button opens
  Engine::Ref<Engine::RectNode> quarterFull, halfFull, threeQuartersFull, full, exclamation;
  FIELDS_OF(SideButton, donationBoxUI, quarterFull, halfFull, threeQuartersFull, full, exclamation)

  void CheckForFull();

  // Spare: nothing calls this function at present.
  static void SetDonationBoxCoins(int coinsAmount);

 private:
  void OnCreate() override;
  void OpenLinkedWindow() override;
  bool IsWorthShowing() const override;
  void ShowHowFullBoxIs();
};

// Opens the offers store. The button appears when the app store has sent its prices, unless the player has
// already bought the removal of advertisements.
class MetagameNoAdsButton : public SideButton {
  void OpenLinkedWindow() override;
  bool IsWorthShowing() const override;
};

// This button appears if the player has closed the prize wheel without spinning it. A tap on the button opens
// the wheel again. The button itself is opened like a screen, by its name. If the text "jump" is passed as
// the argument, the button jumps when it appears.
class MetagameWheelButton : public SideButton {
  void OpenLinkedWindow() override;
  bool IsWorthShowing() const override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
};

class MetagameBoosterStoreButton : public SideButton {
  void OpenLinkedWindow() override;
};

// Arranges the visible buttons near the edge of the museum's screen one after the other, without gaps.
class MetagameButtonsManager : public Zelbrook::Vtui::UiElementInstance {
 public:
  // The names by which the class VtUserInterface finds the buttons, in the order of their positions.
  std::vector<std::string> buttons;
  std::vector<Engine::Ref<Engine::RectNode>> positionsList;
  FIELDS_OF(UiElementInstance, buttons, positionsList)

  void UpdateState();

  // Spare: nothing calls this function at present. It returns 0 if there is no HUD.
  static float getHUDHeight();

 private:
  void OnCreate() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& /*screenArguments*/) override { UpdateState(); }
};

}  // namespace HiddenObject
