#include "museum/data/save/Restoring.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Additions.h"
#include "museum/data/save/Base64.h"
#include "museum/data/save/NeededPacks.h"
#include "museum/data/save/Progress.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/save/SaveUpgrades.h"
#include "museum/data/save/Ticks.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/variables/GlobalVariables.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace SavedVariables;

namespace {

constexpr char kContext[] = "Loading save file";
constexpr Vec3 kEyeHeight{0, 0.75f, 0};
constexpr int kHidden = -1, kFirstRestoredLook = 1;  // the one at 0 is how the object was found

SaveSections& Owners() {
  return SaveSections::Current();
}

Progress& Restored() {
  return Shared<Progress>();
}

template <class Key, class Value>
std::vector<std::pair<Key, Value>> Pairs(const std::vector<Key>& keys, const std::vector<Value>& values) {
  if (keys.size() != values.size()) throw std::runtime_error("its keys and values don't match");
  std::vector<std::pair<Key, Value>> pairs;
  for (size_t i = 0; i < keys.size(); ++i) pairs.emplace_back(keys[i], values[i]);
  return pairs;
}

// A look that has left the content must not take its object along: without one it can't be chosen anew.
int IndexOfSavedLook(const ObjectDefinition& object, int saved) {
  const int index =
      object.IsEngineObject() ? saved : object.GetPlacementIndexFromPlacementId(PlacementId(saved));
  if (saved == kHidden || object.Placements.empty() || object.PlacementAt(index)) return index;
  ReportWarning("\"{}\" no longer has the look {}", object.Name, saved);
  return object.GetClampedIndex(kFirstRestoredLook);
}

void Placements(const SaveFile& save) {
  for (const auto& [id, value] : Pairs(save.ObjectActivePlacementsKeys, save.ObjectActivePlacementsValues)) {
    const ObjectDefinition* object = RenoDatabase::ObjectDefinition(id, kContext);
    if (!object) continue;
    const int index = IndexOfSavedLook(*object, value);
    Restored().ObjectActivePlacements[id] = value;
    Owners().Placement.Raise(*object, index);
    ObjectDefinition shown = *object;
    shown.CurrentPlacementIndex = index;
    RenoDatabase::Store(std::move(shown));
  }
}

void CharacterNames(const SaveFile& save) {
  for (const auto& [id, name] : Pairs(save.CharacterNameKeys, save.CharacterNameValues)) {
    const CharacterDefinition* character = RenoDatabase::CharacterDefinition(id, kContext);
    if (!character) continue;
    CharacterDefinition renamed = *character;
    renamed.Name = Restored().CharacterNameOverrides[id] = name;
    RenoDatabase::Store(renamed);
  }
}

void CharacterPositions(const SaveFile& save) {
  Vec3 mainCharacter{0};
  for (const auto& [id, position] : Pairs(save.CharacterPosKeys, save.CharacterPosValues)) {
    if (!RenoDatabase::CharacterDefinition(id)) continue;
    Restored().CurrentlySpawnedCharacterLocations[id] = position;
    Owners().CharacterPosition.Raise(id, position, std::ranges::count(save.NavBrokenCharacters, id) == 0);
    if (id == CharacterDefinition::kMainCharacterId) mainCharacter = position;
  }
  Owners().CameraPosition.Raise(mainCharacter + kEyeHeight);
}

void CharacterSkins(const SaveFile& save) {
  for (const auto& [id, skin] : Pairs(save.CharacterSkinKeys, save.CharacterSkinValues)) {
    if (!RenoDatabase::CharacterDefinition(id)) continue;
    Restored().CurrentCharacterSkins[id] = skin;
    Owners().CharacterSkin.Raise(id, skin);
  }
}

void CharacterVariables(const SaveFile& save) {
  for (const std::string& engineId : save.DisabledChatterCharacters)
    GlobalVariables::SetVariable(engineId + kChatterOff, "1");
  GlobalVariables::SetVariable(kAllChatterOff, save.ChatterDisabledGlobal ? "1" : "0");
  for (const CharacterId id : save.NavBrokenCharacters) {
    if (const auto* character = RenoDatabase::CharacterDefinition(id))
      GlobalVariables::SetVariable(character->EngineId + kOffTheFloor, "1");
  }
}

void Currencies(const SaveFile& save) {
  auto unlimitedUntil = save.CurrencyUnlimitedUntilValues.begin();
  for (const auto& [id, balance] : Pairs(save.CurrencyKeys, save.CurrencyValues)) {
    const int64_t untilTicks = *unlimitedUntil++;
    Currency* currency = BalanceManager::TryGetCurrency(id);
    if (!currency) {
      Restored().UnknownBalances[id] = {std::max(balance, 0), untilTicks};
      continue;
    }
    const DateTime until = Ticks::ToTime(untilTicks);
    currency->SetCurrentBalance(balance);
    if (until > UtcNow()) currency->GiveUnlimitedTime(until);
  }
}

void Player(const SaveFile& save) {
  BalanceManager::SetPlayerName(save.PlayerName.empty() ? BalanceManager::PlayerName() : save.PlayerName);
}

void Tasks(const SaveFile& save) {
  TaskManager::SetSaveState(save.CompletedTasks, save.QueuedAutoCompleteTasks);
}

void Rooms(const SaveFile& save) {
  for (const std::string& id : save.UnlockedRooms) Owners().RoomUnlocked.Raise(id);
  for (const RoomState& room : save.RoomStates) {
    Restored().RoomStates[room.RoomId] = room;
    if (room.Unlocked) Owners().RoomUnlocked.Raise(room.RoomId);
    if (room.Finished) Owners().RoomFinished.Raise(room.RoomId);
    Owners().RoomDarkness.Raise(room.RoomId, room.Darkness);
  }
}

void Settings(const SaveFile& save) {
  GameAudioSettings& audio = RenovationGameApi::Metagame().AudioSettings;
  audio.MusicEnabled.SetValue(save.MusicEnabled);
  audio.SoundEffectsEnabled.SetValue(save.SoundEffectsEnabled);
  const auto* pool = save.CurrentMusicPool >= 1 ? RenoDatabase::AssetGroup(save.CurrentMusicPool) : nullptr;
  if (pool) Owners().MusicPool.Raise(*pool);
  RenovationGameApi::Services().NotificationsEnabled.SetValue(save.NotificationsEnabled);
}

void Milestones(const SaveFile& save) {
  for (const int id : save.AchievedMilestones) AddOnce(Restored().AchievedMilestones, id);
}

void DailyRewards(const SaveFile& save) {
  Owners().DailyRewards.Raise(save);
}

void Night(const SaveFile& save) {
  if (!save.IsNightMode) return;
  GlobalVariables::SetVariable(kNight, "true");
  Owners().NightMode.Raise();
}

void DonationBox(const SaveFile& save) {
  Owners().DonationBox.Raise(save.DonationBoxData);
}

void Furniture(const SaveFile& save) {
  for (const ModelId id : save.UnlockedRewardFurnitures)
    AddOnce(Restored().RewardPlacementModelsUnlocked, id);
  for (const ModelId id : save.SeenRewardFurnitures) AddOnce(Restored().RewardPlacementModelsSeen, id);
  for (const int id : save.PremiumModelGroupsUnlocked) AddOnce(Restored().PremiumModelGroupsUnlocked, id);
}

void HiddenObjectHalf(const SaveFile& save) {
  RenovationGameApi::Metagame().TriggerGameDataLoaded(
      Base64::Decode(save.CoreGameDataBase64).value_or(GameData()));
}

void Restore(const SaveFile& save, std::initializer_list<void (*)(const SaveFile&)> sections) {
  for (const auto section : sections) {
    try {
      section(save);
    } catch (...) {
      ReportCaughtException("A section of the save was skipped");
    }
  }
}

}  // namespace

Routine RestoreSave(SaveFile save) {
  UpgradeSave(save);

  // First, since furniture and music may lie in them.
  FillAssetPacksNeededFromSave(save);
  co_await AwaitPacks(Restored().AssetPacksNeeded);

  Restore(save, {Placements, CharacterNames, CharacterPositions, CharacterSkins, CharacterVariables,
                 Currencies, Player, Tasks, Rooms, FurnishAdditions, Settings, Milestones, DailyRewards,
                 Night, DonationBox, Furniture, HiddenObjectHalf});
}

}  // namespace Vantorel::Museum
