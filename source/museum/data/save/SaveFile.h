#pragma once

#include "game-bridge/Ids.h"
#include "museum/data/content/Coordinates.h"

namespace Vantorel::Museum {

struct RoomState {
  std::string RoomId;
  bool Unlocked = false;
  float Darkness = 0;  // that it is going towards
  bool Finished = false;
  FIELDS(RoomId, Unlocked, Darkness, Finished)
};

struct DailyRewardData {
  int RewardsStreak = 0, ClaimedRewardStreak = 0;
  bool ReturnRewardRecieved = false;
  FIELDS(RewardsStreak, ClaimedRewardStreak, ReturnRewardRecieved)

  void SyncClaimed() { ClaimedRewardStreak = RewardsStreak; }
};

// Counts for as long as it has seconds left.
struct DonationMultiplier {
  float Mult = 0, Duration = 0;
  FIELDS(Mult, Duration)
};

struct DonationPersistence {
  float Storage = 0;
  int64_t LastReward = 0;  // in ticks of local time
  DonationMultiplier MaxStorageMultiplier, AmountPerHourMultiplier;
  float MaxStorageStaticMult = 0, AmountPerHourStaticMult = 0;
  FIELDS(Storage, LastReward, MaxStorageMultiplier, AmountPerHourMultiplier, MaxStorageStaticMult,
         AmountPerHourStaticMult)

  // Empty as of now.
  static DonationPersistence Default();
};

// The progress of both halves, as "progress.json" and the copy in the cloud hold it. A map is two lists in
// the same order; times are Ticks.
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
  std::vector<std::string> DisabledChatterCharacters;  // by engine id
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
  std::vector<std::string> AssetPacksNeeded;  // not read back
  std::vector<int> AchievedMilestones;
  Museum::DailyRewardData DailyRewardData;
  bool IsNightMode = false;
  DonationPersistence DonationBoxData;
  std::vector<ModelId> UnlockedRewardFurnitures, SeenRewardFurnitures;
  std::vector<int> PremiumModelGroupsUnlocked;
  int Index = 0;                           // counts the saves of one run
  std::vector<std::string> UnlockedRooms;  // until version 2
  std::vector<TaskId> AvailableTasks;      // not read back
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

// What could be made of a save's text. What it lacks is as in a game that was saved just now.
struct ReadSave {
  std::optional<SaveFile> save;  // none when it is no save at all
  std::string damage;            // empty when all of it could be read
  // The first member that one without a checksum lacks. The cloud's are such, and it drops empty lists.
  std::string missing;

  static ReadSave FromText(const std::string& text, const std::string& source);
};

// The scripts' variables that a save keeps.
namespace SavedVariables {
inline constexpr char kAllChatterOff[] = "chatter.disabled", kNight[] = "isNightMode";
// These two follow a character's engine id.
inline constexpr char kChatterOff[] = ".disableChatter", kOffTheFloor[] = ".navBreak";
}  // namespace SavedVariables

}  // namespace Vantorel::Museum
