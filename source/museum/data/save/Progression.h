#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/save/Progress.h"
#include "museum/data/save/PurchaseInProgress.h"
#include "utils/Boxed.h"

namespace Vantorel::Museum {

// Saves and loads the player's progress in the museum and in the hidden-object game. Report a change of the
// progress here, and it is saved a few seconds later. After a payment or a reward, call CommitSave, which
// saves at once. Systems that store a part of the progress themselves subscribe to SaveSections. Nothing is
// saved during loading or after a reset.
class Progression {
 public:
  using WasAlreadySet = bool;

  // Loading

  // Restores the game from the local save or from the one in the cloud (see CloudSave.h). Sets `hasFoundSave`
  // to whether there was a save.
  static Engine::Routine Load(std::shared_ptr<Zelbrook::Utils::Boxed<bool>> hasFoundSave);
  // Call this instead of Load to start a new game even if there is a save.
  static void StartWithoutLoadingSave();

  // Until SetInGame(true) is called, the game is saved only by CommitSave, and by Save with `force`.
  static bool InGame();
  static void SetInGame(bool isPlayerInGame);

  // Saving

  // Saves the game after five seconds, or later if the story is still running or a purchase is still open
  // then. If the player leaves the game before that, it is saved at once.
  static void SetDirty();
  // Saves the game at once. Returns whether the save and the preferences are on the disk. Returns false if
  // loading has not finished yet. A call during loading is repeated after it.
  static bool CommitSave();
  static void Save(bool saveRemote, bool force);
  // Like Save, but also waits for the upload, for at most five seconds.
  static Engine::Routine SaveAsync(bool saveRemote, bool force);
  // Calls the function `changes`. If this function calls Save, even several times, the game is saved only
  // once, when the function has ended.
  static void SaveOnceAfter(const std::function<void()>& changes);
  static void DeleteLocalSave();

  // Begins a purchase, for example of furniture. As long as the returned PurchaseRef exists, saves contain
  // the museum as it was before. So neither the payment nor furniture that the player only tries out is
  // saved:
  //
  //   const PurchaseRef purchase = Progression::BeginUnsavedPurchase();
  //   ... Progression::TrySpend(coins, price) ...    // in the dialog
  //   ... the furniture is placed, and `purchase` goes out of scope
  static PurchaseRef BeginUnsavedPurchase();
  static bool TrySpend(RenovationGame::Currency& currency, int amount);

  // The progress

  static const Progress& Current();

  static void UpdateRoom(const RoomState& room);
  // Stores the current design of an object. For furniture, the number is the id of the design. For walls and
  // floors, it is the index of the design. 0 is the design with which the object starts.
  static void SetObjectPlacement(ObjectId objectId, int designIdOrIndex);

  static void SetCharacterNameOverride(CharacterId characterId, const std::string& characterName);
  static void CharacterDespawned(CharacterId characterToRemoveFromSave);
  // A character's position and skin are part of the next save, but a change of them doesn't cause a save.
  static void CharacterIsSpawnedAt(CharacterId characterId, Engine::Vec3 positionToSave);
  static void CharacterSkinChanged(CharacterId characterId, const std::string& skinToSave);

  // Returns whether the milestone had already been reached.
  static WasAlreadySet SetMilestoneReached(int milestoneId);

  static bool IsPremiumModelGroupUnlocked(int modelGroupId);
  static void SetPremiumModelGroupUnlocked(int purchasedModelGroupId);

  // Unlocks a furniture model, so that the player can choose the design that shows it. Also unlocks the
  // models that the player gets together with it (see FurnitureRewardGroups). If several objects change
  // together, such as two lamps, the design is usually unlocked for all of them. Returns whether the model
  // was already unlocked. This result is reliable only for an object that changes alone.
  static WasAlreadySet SetRewardPlacementModelUnlocked(ModelId furnitureModelId);
  static bool CheckRewardPlacementModelUnlocked(ModelId modelId);
  // Returns whether the model was already seen, and marks it as seen.
  static WasAlreadySet CheckRewardPlacementModelSeen(ModelId furnitureModelId);

  static void AddNeededAssetPacks(const std::vector<std::string>& assetPacks);

  // Texts that are stored by a key in the file "strings.json". PersistString writes the file immediately,
  // unless a save is being loaded or the game was reset.
  static void PersistString(const std::string& key, std::string data);
  static const std::string* TryGetPersistedString(const std::string& key);

  // Spare: not called by the game, but code outside this repository may use this function.
  static SaveFile GenerateCurrentSave(std::string& textOfCreatedSave);
};

}  // namespace Vantorel::Museum
