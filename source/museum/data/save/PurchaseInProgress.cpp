/*
 * Takes an unfinished purchase out of a save while the running game keeps it. TrySpend changes the
 * live balance and notes the price by currency id; RemovePurchaseFrom edits just the save it is
 * given. Story and character fields go back to their values in beforePurchase_, whereas balances
 * keep their current values and get the noted prices added.
 */
#include "museum/data/save/PurchaseInProgress.h"

namespace Vantorel::Museum {

bool PurchaseInProgress::TrySpend(RenovationGame::Currency& currency, int amount) {
  // Add the price before the payment, because listeners of the balance may save the game during TryDeduct.
  int& spent = spent_[currency.Id()];
  // An unlimited currency is noted with a price of 0, so a save gets nothing added for it. The
  // price is fixed before TryDeduct, so a failed payment subtracts exactly what was added.
  const int price = currency.IsUnlimited() ? 0 : amount;
  spent += price;
  if (currency.TryDeduct(amount)) return true;
  spent -= price;
  return false;
}

void PurchaseInProgress::RemovePurchaseFrom(SaveFile& currentSave) const {
  ResetStoryToBeforePurchase(currentSave);
  ResetCharactersToBeforePurchase(currentSave);
  RestoreSpentCurrency(currentSave);
}

void PurchaseInProgress::ResetStoryToBeforePurchase(SaveFile& currentSave) const {
  currentSave.CompletedTasks = beforePurchase_.CompletedTasks;
  currentSave.QueuedAutoCompleteTasks = beforePurchase_.QueuedAutoCompleteTasks;
  currentSave.AvailableTasks = beforePurchase_.AvailableTasks;
  currentSave.ObjectActivePlacementsKeys = beforePurchase_.ObjectActivePlacementsKeys;
  currentSave.ObjectActivePlacementsValues = beforePurchase_.ObjectActivePlacementsValues;
  currentSave.PremiumModelGroupsUnlocked = beforePurchase_.PremiumModelGroupsUnlocked;
  currentSave.RoomStates = beforePurchase_.RoomStates;
  currentSave.IsNightMode = beforePurchase_.IsNightMode;
  currentSave.CurrentMusicPool = beforePurchase_.CurrentMusicPool;
}

void PurchaseInProgress::ResetCharactersToBeforePurchase(SaveFile& currentSave) const {
  currentSave.CharacterPosKeys = beforePurchase_.CharacterPosKeys;
  currentSave.CharacterPosValues = beforePurchase_.CharacterPosValues;
  currentSave.CharacterSkinKeys = beforePurchase_.CharacterSkinKeys;
  currentSave.CharacterSkinValues = beforePurchase_.CharacterSkinValues;
  currentSave.NavBrokenCharacters = beforePurchase_.NavBrokenCharacters;
  currentSave.DisabledChatterCharacters = beforePurchase_.DisabledChatterCharacters;
  currentSave.ChatterDisabledGlobal = beforePurchase_.ChatterDisabledGlobal;
}

void PurchaseInProgress::RestoreSpentCurrency(SaveFile& currentSave) const {
  // With 100 coins before the purchase, a price of 30 and 5 coins earned since, the save arrives
  // here with 75 and leaves with 105. Currencies without a noted price stay unchanged.
  for (size_t i = 0; i < currentSave.CurrencyKeys.size(); ++i) {
    const auto spentAmount = spent_.find(currentSave.CurrencyKeys[i]);
    if (spentAmount != spent_.end()) currentSave.CurrencyValues[i] += spentAmount->second;
  }
}

}  // namespace Vantorel::Museum
