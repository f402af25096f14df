#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/save/Deal.h"
#include "museum/data/save/Progress.h"
#include "utils/Boxed.h"

namespace Vantorel::Museum {

// The save of both halves. Changes are reported here and written a little later; what was earned or paid is
// written at once, by Commit. Those who keep a part of the progress themselves subscribe to the SaveSections.
// Nothing is written during the load, or after a reset.
class Progression {
 public:
  // Loading

  // Restores the newer of the local save and the cloud's, and sets `loaded` to whether there was any.
  static Engine::Routine Load(std::shared_ptr<Zelbrook::Utils::Boxed<bool>> loaded);
  // For a launch that begins anew whatever is saved.
  static void SkipLoad();

  // Until the game is entered, only commits and forced saves are written.
  static bool InGame();
  static void SetInGame(bool inGame);

  // Saving

  // Saves in five seconds, or as soon after as the story rests; at once when the player leaves the game.
  static void SetDirty();
  // True when the save and the preferences are on the disk. False before the load has ended.
  static bool Commit();
  static void Save(bool saveRemote, bool force);
  // The same, waiting for the cloud as well, but only for some seconds.
  static Engine::Routine SaveAsync(bool saveRemote, bool force);
  // The saves that the changes ask for are made as one, after the last of them.
  static void AsOneSave(const std::function<void()>& changes);
  static void DeleteLocalSave();

  // Paying for what takes time to deliver:
  //
  //   const DealRef deal = Progression::OpenDeal();  // before the dialog; its previews are not saved either
  //   ... Progression::TrySpend(coins, price) ...    // in the dialog
  //   ... the furniture is placed, and the deal goes out of scope
  static DealRef OpenDeal();
  static bool TrySpend(RenovationGame::Currency& currency, int amount);

  // What there is to save

  static const Progress& Current();

  static void UpdateRoom(const RoomState& room);
  // A placement's id for furniture, its index for the building; 0 for the look that the object begins with.
  static void SetObjectPlacement(ObjectId objectId, int placement);

  static void SetCharacterNameOverride(CharacterId characterId, const std::string& characterName);
  static void CharacterDespawned(CharacterId characterId);
  // These two go with the next save, but ask for none.
  static void CharacterIsSpawnedAt(CharacterId characterId, Engine::Vec3 position);
  static void CharacterSkinChanged(CharacterId characterId, const std::string& skin);

  // True when it had been reached before.
  static bool SetMilestoneReached(int milestoneId);

  static bool IsPremiumModelGroupUnlocked(int modelGroupId);
  static void SetPremiumModelGroupUnlocked(int modelGroupId);

  // With the models that come with it, and those of the same look throughout its upgrade group. True when a
  // model outside any such group was unlocked before.
  static bool SetRewardPlacementModelUnlocked(ModelId modelId);
  static bool CheckRewardPlacementModelUnlocked(ModelId modelId);
  // Asking marks it as seen.
  static bool CheckRewardPlacementModelSeen(ModelId modelId);

  static void AddNeededAssetPacks(const std::vector<std::string>& assetPacks);

  // These lie in "strings.json", which is written at once.
  static void PersistString(const std::string& key, std::string data);
  static const std::string* TryGetPersistedString(const std::string& key);

  // Spare: nothing calls these at present.
  static SaveFile GenerateCurrentSave(std::string& saveData);
};

}  // namespace Vantorel::Museum
