/*
 * Shows how full the donation box is, as a pile of coins in one screen and as a nodding button
 * that opens a screen. Both read the fill ratio once when they are created and then follow
 * ProgressUpdate. The button closes itself while the box isn't active and opens again on
 * activation.
 */
#include "museum/interface/side/UiDonationBox.h"

#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "museum/world/donations/DonationBox.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace Engine;

// Height of the pile in a full box, in the units of the coins' positions.
constexpr float kFullHeight = 1039.161f;

void UiDonationBox::OnCreate() {
  DonationBox& box = *DonationBox::Instance();
  box.ProgressUpdate.Subscribe(*this, &UiDonationBox::SetFilled);
  SetFilled(box.FillRatio());
}

void UiDonationBox::SetFilled(float ratio) {
  claimButton->SetInteractable(ratio > 0);
  // At a ratio of 0.5, the coins below about 519.6 are visible. At 0, a coin at height 0 is hidden
  // too, as the comparison is strict.
  for (Node* coin : fill->Children())
    coin->SetActive(coin->As<RectNode>().Position().y < ratio * kFullHeight);
}

void UiDonationBox::Claim() {
  DonationBox::Instance()->Claim();
  Close();
}

// Gives the coins new random places and shows them all; the next SetFilled hides those above the
// level again.
void UiDonationBox::Scatter() {
  Random& random = Shared<Random>();
  for (Node* coin : fill->Children()) {
    coin->SetActive(true);
    coin->As<RectNode>().SetPosition(
        {random.Between(0.f, fill->Size().x), random.Between(0.f, fill->Size().y)});
  }
}

void UiDonationBoxButton::OnCreate() {
  DonationBox& box = *DonationBox::Instance();
  box.ProgressUpdate.Subscribe(*this, &UiDonationBoxButton::OnProgressUpdate);
  // A full box doesn't raise ProgressUpdate again, so ask for its current state.
  OnProgressUpdate(box.FillRatio());
}

void UiDonationBoxButton::HandleIntent(const Zelbrook::Vtui::UiIntentRef&) {
  DonationBox& box = *DonationBox::Instance();
  if (box.UnlockedAndActive()) return;
  HideImmediatelyAndClose();
  activation_ = box.Activated.Subscribe([this] { OnDonationBoxActivated(); });
}

void UiDonationBoxButton::OnDonationBoxActivated() {
  // One activation opens the button once. HandleIntent subscribes again if the box is inactive at
  // a later opening.
  activation_.End();
  OpenItself();
}

void UiDonationBoxButton::OpenDonationBox() {
  UserInterface()->TriggerOpen(donationBoxUI, "Open");
}

void UiDonationBoxButton::OnProgressUpdate(float ratio) {
  doNod_ = ratio >= nodThreshold;
  // Puts the button back, as it could otherwise stop in the middle of a nod.
  if (!doNod_) button->SetPosition({0, 0});
}

void UiDonationBoxButton::OnFrame() {
  if (!doNod_ || nodAnimation.keys.size() < 2) return;
  // The time of the last key is the length of the loop: with 2 seconds, a clock at 7.5 gives 1.5.
  const auto time = static_cast<float>(std::fmod(GameClock().realNow, nodAnimation.keys.back().time));
  button->SetPosition({button->Position().x, nodAnimation.Evaluate(time)});
}

}  // namespace Vantorel::Museum
