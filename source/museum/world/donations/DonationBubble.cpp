#include "museum/world/donations/DonationBubble.h"

#include "museum/world/donations/DonationBox.h"
#include "ui/Turns.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Vtui::Asker;
using Zelbrook::Vtui::Turns;

void DonationBubble::OpenBox() {
  const DonationBox* box = DonationBox::Instance();
  if (box && Turns::Current().CanTakeTurn(Asker::Screen)) box->OpenUI();
}

void DonationBubble::OnFrame() {
  const DonationBox* box = DonationBox::Instance();
  const int coins = box && box->UnlockedAndActive() ? box->coinsAmount() : 0;
  canvas->SetActive(Turns::Current().VisibleMuseumParts() == Turns::Museum::Everything);
  bubble->SetActive(coins > 0);
  amount->SetText(std::to_string(coins));
}

}  // namespace Vantorel::Museum
