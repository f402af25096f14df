/*
 * Asks the donation box for its state in each frame instead of subscribing to its events, so the
 * bubble also copes with a box that doesn't exist.
 */
#include "museum/world/donations/DonationBubble.h"

#include "museum/world/donations/DonationBox.h"
#include "ui/PlayerActivityStack.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Vtui::PlayerActivity;
using Zelbrook::Vtui::PlayerActivityStack;

void DonationBubble::OpenBox() {
  const DonationBox* box = DonationBox::Instance();
  if (box && PlayerActivityStack::Current().CanBegin(PlayerActivity::Screen)) box->OpenUI();
}

void DonationBubble::OnFrame() {
  const DonationBox* box = DonationBox::Instance();
  // A missing or not yet activated box counts as 0 coins, which hides the bubble.
  const int coins = box && box->UnlockedAndActive() ? box->coinsAmount() : 0;
  canvas->SetActive(PlayerActivityStack::Current().VisibleMuseumControls() ==
                    PlayerActivityStack::MuseumControls::All);
  bubble->SetActive(coins > 0);
  amount->SetText(std::to_string(coins));
}

}  // namespace Vantorel::Museum
