/*
 * Keeps account of what a purchase has cost and takes the purchase out of a save. TrySpend adds up
 * the payments by currency. RemovePurchaseFrom resets the museum's fields to their earlier values
 * and gives these sums back to the balances.
 */
#include "museum/data/save/Deal.h"

namespace Vantorel::Museum {

bool Deal::TrySpend(RenovationGame::Currency& currency, int amount) {
  // Add the price before the payment, because listeners of the balance may save the game during TryDeduct.
  int& spent = spent_[currency.Id()];
  // With an unlimited currency nothing is recorded, so the save's balance isn't raised later.
  const int price = currency.IsUnlimited() ? 0 : amount;
  spent += price;
  if (currency.TryDeduct(amount)) return true;
  // Takes back only this price; earlier payments in the same currency stay counted.
  spent -= price;
  return false;
}

void Deal::RemovePurchaseFrom(SaveFile& save) const {
  const auto restore = [&](auto... members) { ((save.*members = saveBefore_.*members), ...); };
  using Save = SaveFile;
  restore(&Save::CompletedTasks, &Save::QueuedAutoCompleteTasks, &Save::AvailableTasks);
  restore(&Save::ObjectActivePlacementsKeys, &Save::ObjectActivePlacementsValues,
          &Save::PremiumModelGroupsUnlocked);
  restore(&Save::CharacterPosKeys, &Save::CharacterPosValues, &Save::CharacterSkinKeys,
          &Save::CharacterSkinValues, &Save::NavBrokenCharacters);
  restore(&Save::DisabledChatterCharacters, &Save::ChatterDisabledGlobal);
  restore(&Save::RoomStates, &Save::IsNightMode, &Save::CurrentMusicPool);

  // Keys and values are parallel lists. For example, a balance of 70 after a payment of 30 is
  // saved as 100.
  for (size_t i = 0; i < save.CurrencyKeys.size(); ++i) {
    const auto spentAmount = spent_.find(save.CurrencyKeys[i]);
    if (spentAmount != spent_.end()) save.CurrencyValues[i] += spentAmount->second;
  }
}

}  // namespace Vantorel::Museum
