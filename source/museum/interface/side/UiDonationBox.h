#pragma once

#include "engine/canvas/Button.h"
#include "engine/motion/Curve.h"
#include "museum/interface/dialogs/Dialog.h"

// Older screens of the donation box. Players don't see them: they appear only in the gallery, a part of the
// program that shows an example of every widget. The game uses DonationBoxOverlay and a button at the side of
// the screen instead. The component DonationBox must be created before these screens, because they use it.
namespace Vantorel::Museum {

// Shows how full the donation box is. The more coins it contains, the higher is the pile.
class UiDonationBox : public Dialog {
 public:
  Engine::Ref<Engine::Button> claimButton;
  Engine::Ref<Engine::RectNode> fill;  // its children are the coins, anchored at its lower left corner
  FIELDS_OF(UiElementInstance, claimButton, fill)

  void Claim();
  // Shows all coins at random positions in the box.
  void Scatter();
  METHODS_OF(UiElementInstance, Claim, Scatter)

 private:
  void OnCreate() override;
  void SetFilled(float ratio);
};

// A button that opens the donation box. It bounces while the box is full enough, and is hidden until the box
// is activated.
class UiDonationBoxButton : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::string donationBoxUI;  // the name of the screen
  Engine::Ref<Engine::RectNode> button;
  float nodThreshold = 1;
  Engine::KeyCurve nodAnimation;  // one bounce: the button's y position at each time in seconds
  FIELDS_OF(UiElementInstance, donationBoxUI, button, nodThreshold, nodAnimation)

  void OpenDonationBox();
  METHODS_OF(UiElementInstance, OpenDonationBox)

 private:
  void OnCreate() override;
  void OnFrame() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnDonationBoxActivated();
  void OnProgressUpdate(float ratio);

  Engine::Subscription activation_;
  bool doNod_ = false;
};

}  // namespace Vantorel::Museum
