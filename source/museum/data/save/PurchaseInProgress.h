#pragma once

#include "game-bridge/Currency.h"
#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// A purchase that is paid first and delivered over several frames, such as a task or a piece of furniture. As
// long as any PurchaseRef to it exists, the purchase is left out of each save: the save contains the museum
// as it was before the purchase, and the price isn't deducted from the saved balances. Everything else, such
// as coins that are earned in a level meanwhile, is saved with its current value. So if the game is killed
// during the purchase, both the payment and the purchased task or furniture are undone.
class PurchaseInProgress {
 public:
  explicit PurchaseInProgress(SaveFile beforePurchase) : beforePurchase_(std::move(beforePurchase)) {}

  bool TrySpend(RenovationGame::Currency& currency, int amount);
  void RemovePurchaseFrom(SaveFile& currentSave) const;

 private:
  void ResetStoryToBeforePurchase(SaveFile& currentSave) const;
  void ResetCharactersToBeforePurchase(SaveFile& currentSave) const;
  void RestoreSpentCurrency(SaveFile& currentSave) const;

  SaveFile beforePurchase_;
  std::map<std::string, int> spent_;  // by currency id
};

using PurchaseRef = std::shared_ptr<const PurchaseInProgress>;

}  // namespace Vantorel::Museum
