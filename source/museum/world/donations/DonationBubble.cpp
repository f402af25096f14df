#include "museum/world/donations/DonationBubble.h"

#include "museum/data/tasks/Storyteller.h"
#include "museum/world/donations/DonationBox.h"

namespace Vantorel::Museum {

using namespace Engine;

void DonationBubble::OpenBox() {
  if (const DonationBox* box = DonationBox::Instance()) box->OpenUI();
}

void DonationBubble::OnFrame() {
  const DonationBox* box = DonationBox::Instance();
  const int coins = box && box->UnlockedAndActive() ? box->coinsAmount() : 0;
  bubble->SetActive(coins > 0 && Story().Idle());
  amount->SetText(std::to_string(coins));
}

}  // namespace Vantorel::Museum
