#pragma once

#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// The parts of the player's progress that nobody else keeps. They are changed through the Progression.
struct Progress {
  std::map<ObjectId, int>
      ObjectActivePlacements;  // a placement's id for furniture, its index for the building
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
  std::map<std::string, Balance> UnknownBalances;  // of currencies that only another version has
};

// False when the list had it already.
template <class T>
bool AddOnce(std::vector<T>& list, const T& item) {
  if (std::ranges::find(list, item) != list.end()) return false;
  list.push_back(item);
  return true;
}

}  // namespace Vantorel::Museum
