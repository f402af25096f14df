/*
 * Gathers the state of the running game into a new SaveFile. It begins with the version and the
 * times, lets other systems add their part, and then runs one writer for each area, which copies
 * from the shared Progress object, the global variables or the managers. The finished save is
 * checked for contradictions and returned; storing it is left to the caller. The writers mostly
 * append to lists, so they need a fresh SaveFile each time.
 */
#include "museum/data/save/Collecting.h"

#include "engine/base/MustHold.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Base64.h"
#include "museum/data/save/Progress.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/save/Ticks.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/variables/GlobalVariables.h"

namespace Vantorel::Museum {

using namespace SavedVariables;
using Engine::MustHold;
using RenovationGame::RenovationGameApi;

namespace {

// Entries at the same position belong together: the map {3: 1, 7: 0} gives the keys 3, 7 and the
// values 1, 0. Both lists must have the same length beforehand, or the pairs shift.
template <class Key, class Value>
void SplitIntoLists(const std::map<Key, Value>& map, std::vector<Key>& keys, std::vector<Value>& values) {
  for (const auto& [key, value] : map) {
    keys.push_back(key);
    values.push_back(value);
  }
}

void WriteFurniture(SaveFile& save) {
  const auto& progress = Engine::Shared<Progress>();
  const std::map<ObjectId, int>& designsOfObjects = progress.ObjectActivePlacements;
  SplitIntoLists(designsOfObjects, save.ObjectActivePlacementsKeys, save.ObjectActivePlacementsValues);
  save.UnlockedRewardFurnitures = progress.RewardPlacementModelsUnlocked;
  save.SeenRewardFurnitures = progress.RewardPlacementModelsSeen;
  save.PremiumModelGroupsUnlocked = progress.PremiumModelGroupsUnlocked;
}

void WriteCharacters(SaveFile& save) {
  const auto& progress = Engine::Shared<Progress>();
  SplitIntoLists(progress.CharacterNameOverrides, save.CharacterNameKeys, save.CharacterNameValues);
  SplitIntoLists(progress.CurrentlySpawnedCharacterLocations, save.CharacterPosKeys, save.CharacterPosValues);
  SplitIntoLists(progress.CurrentCharacterSkins, save.CharacterSkinKeys, save.CharacterSkinValues);
}

void WriteRoomsAndMilestones(SaveFile& save) {
  const auto& progress = Engine::Shared<Progress>();
  // The map's key can be left out, because each RoomState carries its own RoomId.
  for (const auto& [id, room] : progress.RoomStates) save.RoomStates.push_back(room);
  save.AchievedMilestones = progress.AchievedMilestones;
}

void WriteNeededAssetPacks(SaveFile& save) {
  save.AssetPacksNeeded = Engine::Shared<Progress>().AssetPacksNeeded;
}

void WriteVariables(SaveFile& save) {
  for (const auto& [id, character] : RenoDatabase::Rows<CharacterDefinition>()) {
    // The flags are variables named by the character's engine id plus a suffix. This list stores
    // engine ids, but the one below stores the ids of the database rows, so the two can't be read
    // in the same way.
    if (GlobalVariables::GetBool(character.EngineId + kChatterOff))
      save.DisabledChatterCharacters.push_back(character.EngineId);
    if (GlobalVariables::GetBool(character.EngineId + kIgnoresWalkableArea))
      save.NavBrokenCharacters.push_back(id);
  }
  // This switch is separate from the characters' own flags: turning off all chatter adds nobody to
  // the list above.
  save.ChatterDisabledGlobal = GlobalVariables::GetBool(kAllChatterOff);
  save.IsNightMode = GlobalVariables::GetBool(kNight);
}

void WriteBalances(SaveFile& save) {
  // The three lists are parallel, so each currency must add exactly one entry to each of them,
  // even if it was never unlimited.
  for (const auto& currency : BalanceManager::Currencies()) {
    save.CurrencyKeys.push_back(currency->Id());
    save.CurrencyValues.push_back(currency->CurrentBalance());
    save.CurrencyUnlimitedUntilValues.push_back(TicksFromTime(currency->UnlimitedUntil()));
  }
  // Balances that are kept only in UnknownBalances would vanish with the next save without this
  // loop. Their end time is copied unchanged, while the one above is first converted to ticks.
  for (const auto& [unknownCurrencyId, balance] : Engine::Shared<Progress>().UnknownBalances) {
    save.CurrencyKeys.push_back(unknownCurrencyId);
    save.CurrencyValues.push_back(balance.Value);
    save.CurrencyUnlimitedUntilValues.push_back(balance.UnlimitedUntil);
  }
  save.PlayerName = BalanceManager::PlayerName();
}

void WriteTasks(SaveFile& save) {
  save.CompletedTasks = TaskManager::GetCompletedTaskIds();
  save.QueuedAutoCompleteTasks = TaskManager::GetQueuedAutoCompleteTaskIds();
  save.AvailableTasks = TaskManager::GetAvailableTaskIds();
}

void WriteHiddenObjectDataAndSettings(SaveFile& save) {
  const auto& museumApi = RenovationGameApi::Metagame();
  // The cached game data are raw bytes, which the save holds as Base64 text.
  save.CoreGameDataBase64 = EncodeBase64(museumApi.CachedGameData());
  save.MusicEnabled = museumApi.AudioSettings.MusicEnabled.Value();
  save.SoundEffectsEnabled = museumApi.AudioSettings.SoundEffectsEnabled.Value();
  save.NotificationsEnabled = RenovationGameApi::Services().NotificationsEnabled.Value();
}

// Checks the save before it is written: no task is open twice, or both open and completed, and no balance is
// negative.
void CheckConsistency(const SaveFile& save) {
  // The set drops duplicates, so a task that is open twice shows up as a difference in size: the
  // list 4, 4, 9 has three entries, the set only two.
  const std::set open(save.AvailableTasks.begin(), save.AvailableTasks.end());
  MustHold(open.size() == save.AvailableTasks.size());
  MustHold(std::ranges::none_of(save.CompletedTasks, [&](TaskId id) { return open.contains(id); }));
  MustHold(std::ranges::all_of(save.CurrencyValues, [](int balance) { return balance >= 0; }));
}

// The data of the donation box are only a default. If the museum has a donation box, it replaces them later
// (see SaveSections::Writing).
SaveFile CreateSaveWithoutProgress() {
  // LocalTimestamp follows the device's time zone and Timestamp is UTC. Saves are compared by
  // Timestamp, which CloudSave::SetTimestamp may still raise.
  return {.FileVersion = SaveFile::kVersion,
          .LocalTimestamp = LocalNowInTicks(),
          .Timestamp = TicksFromTime(Engine::UtcNow()),
          .DonationBoxData = DonationPersistence::Default()};
}

void LetOtherSystemsWriteTheirFields(SaveFile& save) {
  // Handlers get the save by reference and may change it directly. They should leave the fields of
  // the writers below alone, because those overwrite single values and append to lists, which
  // would then hold entries twice.
  SaveSections::Current().Writing.Raise(save);
}

}  // namespace

SaveFile CreateSaveOfCurrentProgress() {
  SaveFile save = CreateSaveWithoutProgress();
  // This must be first, because the building and the characters store their state in the shared Progress
  // object, from which the following functions copy it.
  LetOtherSystemsWriteTheirFields(save);
  // The order within this list doesn't matter, because each writer fills fields that no other one
  // touches.
  for (const auto write : {WriteFurniture, WriteCharacters, WriteRoomsAndMilestones, WriteNeededAssetPacks,
                           WriteVariables, WriteBalances, WriteTasks, WriteHiddenObjectDataAndSettings})
    write(save);
  // This has to follow all the writers, since it compares the open tasks with the completed ones
  // and looks at the balances of both known and unknown currencies.
  CheckConsistency(save);
  return save;
}

}  // namespace Vantorel::Museum
