#include "museum/world/donations/DonationBubble.h"

#include "museum/world/donations/DonationBox.h"
#include "ui/AttentionTurns.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Vtui::AttentionReason;
using Zelbrook::Vtui::AttentionTurns;

void DonationBubble::OpenBox() {
  const DonationBox* box = DonationBox::Instance();
  if (box && AttentionTurns::Current().CanTakeTurn(AttentionReason::Screen)) box->OpenUI();
}

void DonationBubble::OnFrame() {
  const DonationBox* box = DonationBox::Instance();
  const int coins = box && box->UnlockedAndActive() ? box->coinsAmount() : 0;
  canvas->SetActive(AttentionTurns::Current().VisibleMuseumControls() == AttentionTurns::MuseumControls::All);
  bubble->SetActive(coins > 0);
  amount->SetText(std::to_string(coins));
}

}  // namespace Vantorel::Museum
