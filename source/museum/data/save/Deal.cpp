#include "museum/data/save/Deal.h"

namespace Vantorel::Museum {

bool Deal::TrySpend(RenovationGame::Currency& currency, int amount) {
  // Noted beforehand, since whoever hears of the new balance may save.
  int& spent = spent_[currency.Id()];
  const int price = currency.IsUnlimited() ? 0 : amount;
  spent += price;
  if (currency.TryDeduct(amount)) return true;
  spent -= price;
  return false;
}

void Deal::LeaveOutOf(SaveFile& save) const {
  const auto putBack = [&](auto... fields) { ((save.*fields = before_.*fields), ...); };
  using Save = SaveFile;
  putBack(&Save::CompletedTasks, &Save::QueuedAutoCompleteTasks, &Save::AvailableTasks);
  putBack(&Save::ObjectActivePlacementsKeys, &Save::ObjectActivePlacementsValues,
          &Save::PremiumModelGroupsUnlocked);
  putBack(&Save::CharacterPosKeys, &Save::CharacterPosValues, &Save::CharacterSkinKeys,
          &Save::CharacterSkinValues, &Save::NavBrokenCharacters);
  putBack(&Save::DisabledChatterCharacters, &Save::ChatterDisabledGlobal);
  putBack(&Save::RoomStates, &Save::IsNightMode, &Save::CurrentMusicPool);

  for (size_t i = 0; i < save.CurrencyKeys.size(); ++i) {
    const auto spent = spent_.find(save.CurrencyKeys[i]);
    if (spent != spent_.end()) save.CurrencyValues[i] += spent->second;
  }
}

}  // namespace Vantorel::Museum
