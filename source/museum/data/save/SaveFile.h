#pragma once

#include "game-bridge/Ids.h"
#include "museum/data/content/Coordinates.h"

namespace Vantorel::Museum {

struct RoomState {
  std::string RoomId;
  bool Unlocked = false;
  float Darkness = 0;  // from 0 (fully lit) to 1; during a change, the value at its end
  bool Finished = false;
  FIELDS(RoomId, Unlocked, Darkness, Finished)
};

struct DailyRewardData {
  int RewardsStreak = 0, ClaimedRewardStreak = 0;
  bool ReturnRewardRecieved = false;
  FIELDS(RewardsStreak, ClaimedRewardStreak, ReturnRewardRecieved)

  void SyncClaimed() { ClaimedRewardStreak = RewardsStreak; }
};

// A temporary factor. `Duration` is the remaining time in seconds.
struct DonationMultiplier {
  float Mult = 0, Duration = 0;
  FIELDS(Mult, Duration)
};

struct DonationPersistence {
  float Storage = 0;
  int64_t LastReward = 0;  // in ticks (see Ticks.h) of local time
  DonationMultiplier MaxStorageMultiplier, AmountPerHourMultiplier;
  float MaxStorageStaticMult = 0, AmountPerHourStaticMult = 0;
  FIELDS(Storage, LastReward, MaxStorageMultiplier, AmountPerHourMultiplier, MaxStorageStaticMult,
         AmountPerHourStaticMult)

  // An empty donation box that starts to fill now.
  static DonationPersistence Default();
};

// The player's progress in the museum and in the hidden-object game, as it is stored in "progress.json" and
// in the cloud. A map is stored as two lists, one with the keys and one with the values in the same order.
// Times are in ticks (see Ticks.h).
struct SaveFile {
  static constexpr int kVersion = 15;

  int FileVersion = 0;
  std::vector<ObjectId> ObjectActivePlacementsKeys;
  std::vector<int> ObjectActivePlacementsValues;
  std::vector<CharacterId> CharacterNameKeys;
  int64_t LocalTimestamp = 0, Timestamp = 0;
  std::vector<std::string> CharacterNameValues;
  std::vector<CharacterId> CharacterPosKeys;
  std::vector<Xyz> CharacterPosValues;
  std::vector<CharacterId> CharacterSkinKeys;
  std::vector<std::string> CharacterSkinValues;
  std::vector<std::string> DisabledChatterCharacters;  // engine ids
  std::vector<CharacterId> NavBrokenCharacters;
  bool ChatterDisabledGlobal = false;
  std::vector<std::string> CurrencyKeys;
  std::vector<int> CurrencyValues;
  std::vector<int64_t> CurrencyUnlimitedUntilValues;
  std::string PlayerName;
  std::vector<TaskId> CompletedTasks, QueuedAutoCompleteTasks;
  std::vector<RoomState> RoomStates;
  std::string CoreGameDataBase64;
  bool MusicEnabled = true, SoundEffectsEnabled = true, NotificationsEnabled = true;
  int CurrentMusicPool = 0;
  std::vector<std::string> AssetPacksNeeded;  // written, but never read
  std::vector<int> AchievedMilestones;
  Museum::DailyRewardData DailyRewardData;
  bool IsNightMode = false;
  DonationPersistence DonationBoxData;
  std::vector<ModelId> UnlockedRewardFurnitures, SeenRewardFurnitures;
  std::vector<int> PremiumModelGroupsUnlocked;
  int Index = 0;                           // counts the saves since the program was started
  std::vector<std::string> UnlockedRooms;  // used only if FileVersion is 1 or 2
  std::vector<TaskId> AvailableTasks;      // written, but never read
  FIELDS(FileVersion, ObjectActivePlacementsKeys, ObjectActivePlacementsValues, CharacterNameKeys,
         LocalTimestamp, Timestamp, CharacterNameValues, CharacterPosKeys, CharacterPosValues,
         CharacterSkinKeys, CharacterSkinValues, DisabledChatterCharacters, NavBrokenCharacters,
         ChatterDisabledGlobal, CurrencyKeys, CurrencyValues, CurrencyUnlimitedUntilValues, PlayerName,
         CompletedTasks, QueuedAutoCompleteTasks, RoomStates, CoreGameDataBase64, MusicEnabled,
         SoundEffectsEnabled, NotificationsEnabled, CurrentMusicPool, AssetPacksNeeded, AchievedMilestones,
         DailyRewardData, IsNightMode, DonationBoxData, UnlockedRewardFurnitures, SeenRewardFurnitures,
         PremiumModelGroupsUnlocked, Index, UnlockedRooms, AvailableTasks)

  std::string ToText() const;
};

// The result of parsing the text of a save. Fields that are missing in the text have default values. For
// LocalTimestamp and DonationBoxData.LastReward, the default is the present time.
struct ParsedSave {
  std::optional<SaveFile> save;  // nullopt if the text is not a save at all
  std::string damage;            // what is wrong with the text, or empty if it is valid
  // The name of the first field that is missing in the text, or empty. Missing fields are normal in saves
  // from the cloud, because the cloud omits empty lists. If the text has a checksum, this name stays empty,
  // because the checksum already proves that the text is complete.
  std::string missingField;

  static ParsedSave FromText(const std::string& textOfSave, const std::string& sourceForLog);
};

// The names of the script variables that are part of a save.
namespace SavedVariables {
inline constexpr char kAllChatterOff[] = "chatter.disabled", kNight[] = "isNightMode";
// These names are appended to a character's engine id.
inline constexpr char kChatterOff[] = ".disableChatter", kIgnoresWalkableArea[] = ".navBreak";
}  // namespace SavedVariables

}  // namespace Vantorel::Museum
