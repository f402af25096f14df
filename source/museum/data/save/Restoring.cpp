/*
 * Brings the running game to the state of a save. RestoreSave upgrades its copy of the save, waits
 * for asset packs and then runs the section functions in a fixed order, without a further wait.
 * The sections fill the shared Progress, the content database, the balances and the script
 * variables, and raise the events of SaveSections so that listeners can show the result. An
 * exception ends just the section it comes from, and what that section had restored by then stays.
 */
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
constexpr int kHidden = -1;
constexpr int kFirstRestoredDesign = 1;  // design 0 is the old object before its restoration

SaveSections& Sections() {
  return SaveSections::Current();
}

Progress& RestoredProgress() {
  return Shared<Progress>();
}

// Callers pair up their lists before their loop starts, so a mismatch skips the entire section
// instead of giving values to the wrong keys. This can happen, because SaveKeeper also restores
// the readable part of a damaged save if it has nothing better.
template <class Key, class Value>
std::vector<std::pair<Key, Value>> PairUp(const std::vector<Key>& keys, const std::vector<Value>& values) {
  if (keys.size() != values.size())
    throw std::runtime_error("a list of keys and its list of values have different lengths");
  std::vector<std::pair<Key, Value>> pairs;
  for (size_t i = 0; i < keys.size(); ++i) pairs.emplace_back(keys[i], values[i]);
  return pairs;
}

// Returns the index of the saved design. If the content no longer contains this design, returns the index of
// the first restored design instead. An object without a design would be invisible, and the player couldn't
// select it to choose a new one.
int IndexOfSavedDesign(const ObjectDefinition& object, int savedDesign) {
  // For engine objects the saved number already is the index. For other objects it is a placement
  // id, which must be translated first.
  const int index = object.IsEngineObject()
                        ? savedDesign
                        : object.GetPlacementIndexFromPlacementId(PlacementId(savedDesign));
  // A hidden object and an object without placements must not get a substitute design, so their
  // index is returned without looking for a placement.
  if (savedDesign == kHidden || object.Placements.empty() || object.TryGetPlacementByIndex(index))
    return index;
  ReportWarning("\"{}\" no longer has the look {}", object.Name, savedDesign);
  return object.GetClampedIndex(kFirstRestoredDesign);
}

// The database hands out const definitions, so the index is changed in a copy, which is then
// stored.
void StoreDesignInDatabase(ObjectDefinition object, int designIndex) {
  object.CurrentPlacementIndex = designIndex;
  RenoDatabase::Store(std::move(object));
}

void RestoreDesigns(const SaveFile& save) {
  for (const auto& [id, savedDesign] :
       PairUp(save.ObjectActivePlacementsKeys, save.ObjectActivePlacementsValues)) {
    const ObjectDefinition* object = RenoDatabase::ObjectDefinition(id, kContext);
    if (!object) continue;
    const int designIndex = IndexOfSavedDesign(*object, savedDesign);
    // Progress keeps the saved number, while the event and the database get the index. If the
    // placement with id 40 is at index 2 of an ordinary object, Progress holds 40 and the other
    // two get 2. Even if a substitute design is shown, the number in Progress stays as it was
    // saved.
    RestoredProgress().ObjectActivePlacements[id] = savedDesign;
    Sections().ShowDesign.Raise(*object, designIndex);
    StoreDesignInDatabase(*object, designIndex);
  }
}

void RestoreCharacterNames(const SaveFile& save) {
  for (const auto& [id, name] : PairUp(save.CharacterNameKeys, save.CharacterNameValues)) {
    const CharacterDefinition* character = RenoDatabase::CharacterDefinition(id, kContext);
    if (!character) continue;
    CharacterDefinition renamed = *character;
    // The name goes to two places: the definition that the game shows, and the overrides in
    // Progress, which record that it differs from the content.
    renamed.Name = RestoredProgress().CharacterNameOverrides[id] = name;
    RenoDatabase::Store(renamed);
  }
}

void RestoreCharacterPositions(const SaveFile& save) {
  // If the save has no position for the main character, this stays at the origin and the camera
  // goes to (0, 0.75, 0).
  Vec3 mainCharacter{0};
  for (const auto& [id, position] : PairUp(save.CharacterPosKeys, save.CharacterPosValues)) {
    if (!RenoDatabase::CharacterDefinition(id)) continue;
    RestoredProgress().CurrentlySpawnedCharacterLocations[id] = position;
    // The last argument is true unless the character is listed in NavBrokenCharacters.
    Sections().CharacterPosition.Raise(id, position, std::ranges::count(save.NavBrokenCharacters, id) == 0);
    if (id == CharacterDefinition::kMainCharacterId) mainCharacter = position;
  }
  // Raised once after the loop, because the main character can be at any place in the list.
  Sections().CameraPosition.Raise(mainCharacter + kEyeHeight);
}

void RestoreCharacterSkins(const SaveFile& save) {
  for (const auto& [id, skin] : PairUp(save.CharacterSkinKeys, save.CharacterSkinValues)) {
    if (!RenoDatabase::CharacterDefinition(id)) continue;
    RestoredProgress().CurrentCharacterSkins[id] = skin;
    Sections().CharacterSkin.Raise(id, skin);
  }
}

void RestoreCharacterVariables(const SaveFile& save) {
  for (const std::string& engineId : save.DisabledChatterCharacters)
    GlobalVariables::SetVariable(engineId + kChatterOff, "1");
  GlobalVariables::SetVariable(kAllChatterOff, save.ChatterDisabledGlobal ? "1" : "0");
  // This list holds character ids, unlike DisabledChatterCharacters, which holds engine ids. The
  // names of the variables start with the engine id, so the definition has to be looked up, and
  // ids without one are skipped.
  for (const CharacterId id : save.NavBrokenCharacters) {
    if (const auto* character = RenoDatabase::CharacterDefinition(id))
      GlobalVariables::SetVariable(character->EngineId + kIgnoresWalkableArea, "1");
  }
}

void RestoreCurrencies(const SaveFile& save) {
  auto nextUnlimitedUntil = save.CurrencyUnlimitedUntilValues.begin();
  for (const auto& [id, balance] : PairUp(save.CurrencyKeys, save.CurrencyValues)) {
    const int64_t unlimitedUntilTicks = *nextUnlimitedUntil++;
    Currency* currency = BalanceManager::TryGetCurrency(id);
    const bool isUnknownCurrency = !currency;
    if (isUnknownCurrency) {
      // The balance of a currency that BalanceManager doesn't know is put aside in Progress
      // instead of being dropped. A negative balance such as -5 becomes 0, and the end time stays
      // in ticks.
      RestoredProgress().UnknownBalances[id] = {std::max(balance, 0), unlimitedUntilTicks};
      continue;
    }
    const DateTime unlimitedUntil = TimeFromTicks(unlimitedUntilTicks);
    currency->SetCurrentBalance(balance);
    // An end time that passed while the game was closed gives no unlimited time.
    const bool isStillUnlimited = unlimitedUntil > UtcNow();
    if (isStillUnlimited) currency->GiveUnlimitedTime(unlimitedUntil);
  }
}

void RestorePlayerName(const SaveFile& save) {
  // An empty name in the save keeps the present name.
  BalanceManager::SetPlayerName(save.PlayerName.empty() ? BalanceManager::PlayerName() : save.PlayerName);
}

void RestoreTasks(const SaveFile& save) {
  TaskManager::SetSaveState(save.CompletedTasks, save.QueuedAutoCompleteTasks);
}

void RestoreRooms(const SaveFile& save) {
  for (const std::string& id : save.UnlockedRooms) Sections().RoomUnlocked.Raise(id);
  for (const RoomState& room : save.RoomStates) {
    // Progress is updated before the events, so their listeners can already read the new state. A
    // room that is listed in UnlockedRooms and also unlocked here raises RoomUnlocked twice.
    RestoredProgress().RoomStates[room.RoomId] = room;
    if (room.Unlocked) Sections().RoomUnlocked.Raise(room.RoomId);
    if (room.Finished) Sections().RoomFinished.Raise(room.RoomId);
    Sections().RoomDarkness.Raise(room.RoomId, room.Darkness);
  }
}

void RestoreSettings(const SaveFile& save) {
  GameAudioSettings& audio = RenovationGameApi::Metagame().AudioSettings;
  audio.MusicEnabled.SetValue(save.MusicEnabled);
  audio.SoundEffectsEnabled.SetValue(save.SoundEffectsEnabled);
  // Values below 1, such as the default 0, stand for no pool. Then nothing is looked up and no
  // event is raised.
  const auto* pool = save.CurrentMusicPool >= 1 ? RenoDatabase::AssetGroup(save.CurrentMusicPool) : nullptr;
  if (pool) Sections().MusicPool.Raise(*pool);
  RenovationGameApi::Services().NotificationsEnabled.SetValue(save.NotificationsEnabled);
}

void RestoreMilestones(const SaveFile& save) {
  for (const int id : save.AchievedMilestones) AddOnce(RestoredProgress().AchievedMilestones, id);
}

void RestoreDailyRewards(const SaveFile& save) {
  Sections().DailyRewards.Raise(save);
}

void RestoreDayOrNight(const SaveFile& save) {
  // Day needs no action: neither the variable nor the event is touched.
  if (!save.IsNightMode) return;
  GlobalVariables::SetVariable(kNight, "true");
  Sections().NightMode.Raise();
}

void RestoreDonationBox(const SaveFile& save) {
  Sections().DonationBox.Raise(save.DonationBoxData);
}

void RestoreUnlockedFurniture(const SaveFile& save) {
  for (const ModelId id : save.UnlockedRewardFurnitures)
    AddOnce(RestoredProgress().RewardPlacementModelsUnlocked, id);
  for (const ModelId id : save.SeenRewardFurnitures)
    AddOnce(RestoredProgress().RewardPlacementModelsSeen, id);
  for (const int id : save.PremiumModelGroupsUnlocked)
    AddOnce(RestoredProgress().PremiumModelGroupsUnlocked, id);
}

void RestoreHiddenObjectData(const SaveFile& save) {
  // If the text can't be decoded, a default GameData is passed on, so the hidden-object half is
  // told in either case that loading is over.
  RenovationGameApi::Metagame().TriggerGameDataLoaded(
      DecodeBase64(save.CoreGameDataBase64).value_or(GameData()));
}

void RestoreSections(const SaveFile& save, std::initializer_list<void (*)(const SaveFile&)> sections) {
  for (const auto section : sections) {
    // The try block is inside the loop, so that one bad section can't keep the later ones from
    // running.
    try {
      section(save);
    } catch (...) {
      ReportCaughtException("A section of the save was skipped");
    }
  }
}

Routine DownloadPacksNeededFor(const SaveFile& save) {
  // This must come first, because the download reads the list that is filled here.
  FillAssetPacksNeededFromSave(save);
  return DownloadMissingPacks(RestoredProgress().AssetPacksNeeded);
}

}  // namespace

// The save is taken by value for two reasons: the coroutine still needs it after the download,
// when a reference could be dangling, and UpgradeSave changes it. The caller's save keeps its old
// FileVersion, which SaveKeeper reports to analytics afterwards.
Routine RestoreSave(SaveFile save) {
  UpgradeSave(save);

  // The asset packs must be there first, because they contain pictures of furniture.
  co_await DownloadPacksNeededFor(save);

  RestoreSections(
      save, {RestoreDesigns, RestoreCharacterNames, RestoreCharacterPositions, RestoreCharacterSkins,
             RestoreCharacterVariables, RestoreCurrencies, RestorePlayerName, RestoreTasks, RestoreRooms,
             UpdateContentAddedAfterSave, RestoreSettings, RestoreMilestones, RestoreDailyRewards,
             RestoreDayOrNight, RestoreDonationBox, RestoreUnlockedFurniture, RestoreHiddenObjectData});
}

}  // namespace Vantorel::Museum
