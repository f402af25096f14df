#include "museum/data/save/Deal.h"

namespace Vantorel::Museum {

bool Deal::TrySpend(RenovationGame::Currency& currency, int amount) {
  // Add the price before the payment, because listeners of the balance may save the game during TryDeduct.
  int& spent = spent_[currency.Id()];
  const int price = currency.IsUnlimited() ? 0 : amount;
  spent += price;
  if (currency.TryDeduct(amount)) return true;
  spent -= price;
  return false;
}

void Deal::RevertChangesIn(SaveFile& save) const {
  const auto revert = [&](auto... fields) { ((save.*fields = saveBefore_.*fields), ...); };
  using Save = SaveFile;
  revert(&Save::CompletedTasks, &Save::QueuedAutoCompleteTasks, &Save::AvailableTasks);
  revert(&Save::ObjectActivePlacementsKeys, &Save::ObjectActivePlacementsValues,
         &Save::PremiumModelGroupsUnlocked);
  revert(&Save::CharacterPosKeys, &Save::CharacterPosValues, &Save::CharacterSkinKeys,
         &Save::CharacterSkinValues, &Save::NavBrokenCharacters);
  revert(&Save::DisabledChatterCharacters, &Save::ChatterDisabledGlobal);
  revert(&Save::RoomStates, &Save::IsNightMode, &Save::CurrentMusicPool);

  for (size_t i = 0; i < save.CurrencyKeys.size(); ++i) {
    const auto spent = spent_.find(save.CurrencyKeys[i]);
    if (spent != spent_.end()) save.CurrencyValues[i] += spent->second;
  }
}

}  // namespace Vantorel::Museum
