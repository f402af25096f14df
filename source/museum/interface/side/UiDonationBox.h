#pragma once

#include "engine/canvas/Button.h"
#include "engine/motion/Curve.h"
#include "museum/interface/dialogs/Dialog.h"

// The older screens of the donation box. The game has DonationBoxOverlay and its side button instead; these
// are in the gallery. Both need the box to exist.
namespace Vantorel::Museum {

// Pictures of coins appear from the bottom up as the box fills.
class UiDonationBox : public Dialog {
 public:
  Engine::Ref<Engine::Button> claimButton;
  Engine::Ref<Engine::RectNode> fill;  // its children are the coins, anchored at its lower left corner
  FIELDS_OF(UiElementInstance, claimButton, fill)

  void Claim();
  // Shows every coin, each somewhere in the box.
  void Scatter();
  METHODS_OF(UiElementInstance, Claim, Scatter)

 private:
  void OnCreate() override;
  void SetFilled(float ratio);
};

// Opens the box, nods while that is full enough, and stays away until it is active.
class UiDonationBoxButton : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::string donationBoxUI;  // an address
  Engine::Ref<Engine::RectNode> button;
  float nodThreshold = 1;
  Engine::KeyCurve nodAnimation;  // the button's height over the seconds of one nod
  FIELDS_OF(UiElementInstance, donationBoxUI, button, nodThreshold, nodAnimation)

  void OpenDonationBox();
  METHODS_OF(UiElementInstance, OpenDonationBox)

 private:
  void OnCreate() override;
  void OnFrame() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  void OnDonationBoxActivated();
  void OnProgressUpdate(float ratio);

  Engine::Subscription activation_;
  bool doNod_ = false;
};

}  // namespace Vantorel::Museum
