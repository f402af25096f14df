#include "museum/data/save/SaveUpgrades.h"

#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum {
namespace {

void TurnSoundOn(SaveFile& save) {
  save.MusicEnabled = save.SoundEffectsEnabled = true;
  save.CurrentMusicPool = 0;
}

void DropSkinsAndChatter(SaveFile& save) {
  save.CharacterSkinKeys.clear();
  save.CharacterSkinValues.clear();
  save.DisabledChatterCharacters.clear();
  save.ChatterDisabledGlobal = false;
}

// Sets the last visit to yesterday, so that today is the first day of the daily rewards.
void BeginDailyRewards(SaveFile& save) {
  save.DailyRewardData = {};
  save.LocalTimestamp = LocalNowInTicks() - Ticks::kPerDay;
}

void BeginDonations(SaveFile& save) {
  DonationPersistence& box = save.DonationBoxData;
  box.Storage = 0;
  box.LastReward = LocalNowInTicks();
  box.MaxStorageStaticMult = box.AmountPerHourStaticMult = 1;
}

void LightOuterWallsByDay(SaveFile& save) {
  for (RoomState& room : save.RoomStates) {
    if (room.RoomId == "tmp-external-walls" && !save.IsNightMode) room.Darkness = 0;
  }
}

void DropRewardFurniture(SaveFile& save) {
  save.UnlockedRewardFurnitures.clear();
  save.SeenRewardFurnitures.clear();
}

struct Upgrade {
  int lastVersion;  // the last version that needs this upgrade
  void (*apply)(SaveFile&);
};

// The upgrades are applied in this order, from the newest to the oldest version. LightOuterWallsByDay reads
// IsNightMode, so it must come before the upgrade that resets IsNightMode.
constexpr Upgrade kUpgrades[] = {
    {14, [](SaveFile& save) { save.PremiumModelGroupsUnlocked.clear(); }},
    {13, DropRewardFurniture},
    {12, LightOuterWallsByDay},
    {11, [](SaveFile& save) { save.NavBrokenCharacters.clear(); }},
    {10, BeginDonations},
    {9, [](SaveFile& save) { save.IsNightMode = false; }},
    {8, BeginDailyRewards},
    {7, [](SaveFile& save) { save.AchievedMilestones.clear(); }},
    {4, DropSkinsAndChatter},
    {3, [](SaveFile& save) { save.NotificationsEnabled = true; }},
    {2, [](SaveFile& save) { save.RoomStates.clear(); }},
    {1, TurnSoundOn},
};

constexpr int kLastVersionWithUnlockedRooms = 2;

}  // namespace

void UpgradeSave(SaveFile& save) {
  for (const Upgrade& upgrade : kUpgrades) {
    if (save.FileVersion <= upgrade.lastVersion) upgrade.apply(save);
  }
  if (save.FileVersion > kLastVersionWithUnlockedRooms) save.UnlockedRooms.clear();
  if (save.CurrencyUnlimitedUntilValues.size() < save.CurrencyKeys.size())
    save.CurrencyUnlimitedUntilValues.assign(save.CurrencyKeys.size(), 0);
}

}  // namespace Vantorel::Museum
