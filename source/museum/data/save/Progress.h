#pragma once

#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Adds the item if the list doesn't contain it. Returns whether it was added.
template <class T>
bool AddOnce(std::vector<T>& list, const T& item) {
  if (std::ranges::find(list, item) != list.end()) return false;
  list.push_back(item);
  return true;
}

// A part of the player's progress, as it is written to the next save. Code outside this folder changes it
// through Progression.
struct Progress {
  // The current design of each changed object. For furniture, the number is the id of the design. For walls
  // and floors, it is the index of the design.
  std::map<ObjectId, int> ObjectActivePlacements;
  std::map<CharacterId, std::string> CharacterNameOverrides;
  std::map<CharacterId, Xyz> CurrentlySpawnedCharacterLocations;
  std::map<CharacterId, std::string> CurrentCharacterSkins;
  std::map<std::string, RoomState> RoomStates;
  std::vector<ModelId> RewardPlacementModelsUnlocked, RewardPlacementModelsSeen;
  std::vector<int> AchievedMilestones, PremiumModelGroupsUnlocked;
  std::vector<std::string> AssetPacksNeeded;

  struct Balance {
    int Value;
    int64_t UnlimitedUntil;
  };
  // Balances of currencies that this version of the game doesn't know. They were in the loaded save, and are
  // written to each new save.
  std::map<std::string, Balance> UnknownBalances;
};

}  // namespace Vantorel::Museum
