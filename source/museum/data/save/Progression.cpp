/*
 * Passes calls about the player's progress on to two shared objects: SaveKeeper, which loads and
 * saves, and Progress, which holds the data in memory. Most setters change Progress first and then
 * mark it dirty, so that the delayed save includes the change. The longest path is the unlocking
 * of furniture: it goes from a model to the designs that use it, to the upgrade group of their
 * objects, and then to the matching design of each object in that group.
 */
#include "museum/data/save/Progression.h"

#include "museum/data/MetagameSettings.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/LocalSave.h"
#include "museum/data/save/SaveKeeper.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

// A limit, because a player who quits the game has to wait for the upload.
constexpr double kSecondsToWaitForUpload = 5;

SaveKeeper& Keeper() {
  return Shared<SaveKeeper>();
}

Progress& StoredProgress() {
  return Shared<Progress>();
}

// Adds the id to the list. If it is new, the game is saved a few seconds later. Returns whether the list
// already contained the id.
template <class Id>
bool AddAndSaveSoon(std::vector<Id>& ids, Id id) {
  // AddOnce returns true for a new id, while this function returns true for a known one. A known
  // id causes no save.
  if (!AddOnce(ids, id)) return true;
  Keeper().SetDirty();
  return false;
}

void UnlockFurnitureModel(const ObjectDefinition& object, int designIndex) {
  if (const PlacementDefinition* design = object.TryGetPlacementByIndex(designIndex)) {
    // Doesn't mark the progress as dirty; UnlockFurnitureModelsOfGroup does so once after its
    // loop.
    AddOnce(StoredProgress().RewardPlacementModelsUnlocked, design->ModelId);
  } else {
    ReportError("Invalid placement index {} for {}", designIndex, object.ObjectId);
  }
}

void UnlockFurnitureModelsOfGroup(const ObjectGroupDefinition& group, int designIndex) {
  // Each object has its own model for the same design index. With index 2 and two lamps, the model
  // of design 2 is unlocked for both. Ids without a definition are skipped.
  for (const ObjectId objectId : group.ObjectIds) {
    if (const ObjectDefinition* object = RenoDatabase::ObjectDefinition(objectId))
      UnlockFurnitureModel(*object, designIndex);
  }
  Keeper().SetDirty();
}

bool AreInSameUpgradeGroup(const std::vector<RenoDatabase::DesignOfObject>& designs) {
  const auto upgradeGroupOf = [](const RenoDatabase::DesignOfObject& design) {
    return RenoDatabase::FindUpgradeGroupOf(*design.first);
  };
  // The list must not be empty; the caller checks this first. Objects without an upgrade group
  // give nullptr, so designs whose objects all lack a group also count as being in the same one.
  const ObjectGroupDefinition* firstGroup = upgradeGroupOf(designs.front());
  return std::ranges::all_of(designs,
                             [&](const auto& design) { return upgradeGroupOf(design) == firstGroup; });
}

// Unlocks the models that the player gets together with this one.
void UnlockAttachedModels(ModelId furnitureModelId) {
  const auto* rewardGroup = MetagameSettings::Current().FurnitureRewardGroups().TryGetGroup(furnitureModelId);
  if (!rewardGroup) return;
  for (const ModelId attachedModel : rewardGroup->attachedModelIds)
    Progression::SetRewardPlacementModelUnlocked(attachedModel);
}

}  // namespace

Routine Progression::Load(std::shared_ptr<Boxed<bool>> loaded) {
  return Keeper().Load(std::move(loaded));
}

void Progression::StartWithoutLoadingSave() {
  Keeper().StartWithoutLoadingSave();
}

bool Progression::InGame() {
  return Keeper().InGame();
}

void Progression::SetInGame(bool isPlayerInGame) {
  Keeper().SetInGame(isPlayerInGame);
}

void Progression::SetDirty() {
  Keeper().SetDirty();
}

bool Progression::CommitSave() {
  return Keeper().CommitSave();
}

void Progression::Save(bool saveRemote, bool force) {
  if (Keeper().Save(saveRemote, force)) LOG(Message, "Doing remote save");
}

Routine Progression::SaveAsync(bool saveRemote, bool force) {
  const auto upload = Keeper().Save(saveRemote, force);
  if (!upload) co_return;
  LOG(Message, "Doing remote save async");
  const double deadline = GameClock().realNow + kSecondsToWaitForUpload;
  // Ends when the upload does or at the deadline, whichever comes first. If the wait starts at
  // 100, it ends at 105 at the latest. The deadline ends only the waiting, not the upload.
  co_await Until([&] { return !upload->Running() || GameClock().realNow >= deadline; });
}

void Progression::SaveOnceAfter(const std::function<void()>& changes) {
  Keeper().SaveOnceAfter(changes);
}

SaveFile Progression::GenerateCurrentSave(std::string& textOfCreatedSave) {
  return Keeper().CreateSave(textOfCreatedSave);
}

void Progression::DeleteLocalSave() {
  LocalSave::Delete();
  // The texts of PersistString have a file of their own, so deleting the save alone would leave
  // them to the next game.
  StringMap::DeleteStringsFromDisk();
}

PurchaseRef Progression::BeginUnsavedPurchase() {
  return Keeper().BeginUnsavedPurchase();
}

bool Progression::TrySpend(RenovationGame::Currency& currency, int amount) {
  return Keeper().TrySpend(currency, amount);
}

const Progress& Progression::Current() {
  return StoredProgress();
}

void Progression::UpdateRoom(const RoomState& room) {
  // Replaces the whole state of the room, so the caller has to pass a complete one and not just
  // what has changed.
  StoredProgress().RoomStates[room.RoomId] = room;
  SetDirty();
}

void Progression::SetObjectPlacement(ObjectId objectId, int designIdOrIndex) {
  auto& designs = StoredProgress().ObjectActivePlacements;
  // For an object without an entry, the operator [] first adds one with 0, the starting design.
  // Setting 5 then gives a `before` of 0 and causes a save. Setting 0 removes the new entry again,
  // and nothing is saved, because nothing has changed.
  const int before = std::exchange(designs[objectId], designIdOrIndex);
  if (designIdOrIndex == 0) designs.erase(objectId);
  if (designIdOrIndex != before) SetDirty();
}

void Progression::SetCharacterNameOverride(CharacterId characterId, const std::string& characterName) {
  StoredProgress().CharacterNameOverrides[characterId] = characterName;
  SetDirty();
}

void Progression::CharacterDespawned(CharacterId characterToRemoveFromSave) {
  StoredProgress().CurrentlySpawnedCharacterLocations.erase(characterToRemoveFromSave);
  SetDirty();
}

void Progression::CharacterIsSpawnedAt(CharacterId characterId, Vec3 positionToSave) {
  StoredProgress().CurrentlySpawnedCharacterLocations[characterId] = positionToSave;
}

void Progression::CharacterSkinChanged(CharacterId characterId, const std::string& skinToSave) {
  StoredProgress().CurrentCharacterSkins[characterId] = skinToSave;
}

Progression::WasAlreadySet Progression::SetMilestoneReached(int milestoneId) {
  return AddAndSaveSoon(StoredProgress().AchievedMilestones, milestoneId);
}

bool Progression::IsPremiumModelGroupUnlocked(int modelGroupId) {
  return std::ranges::count(StoredProgress().PremiumModelGroupsUnlocked, modelGroupId) > 0;
}

void Progression::SetPremiumModelGroupUnlocked(int purchasedModelGroupId) {
  AddAndSaveSoon(StoredProgress().PremiumModelGroupsUnlocked, purchasedModelGroupId);
}

Progression::WasAlreadySet Progression::SetRewardPlacementModelUnlocked(ModelId furnitureModelId) {
  constexpr WasAlreadySet kWasNotSet = false;
  // Comes before the checks below, so the attached models are unlocked even if this model itself
  // is in no design or in designs of different groups.
  UnlockAttachedModels(furnitureModelId);
  const auto designsWithModel = RenoDatabase::GetPlacementsUsingModel(furnitureModelId);
  if (designsWithModel.empty() || !AreInSameUpgradeGroup(designsWithModel)) return kWasNotSet;
  // All designs are in the same group here, so the last one can stand for them. It also supplies
  // the design index for the whole group.
  const auto& [object, design] = designsWithModel.back();
  const ObjectGroupDefinition* group = RenoDatabase::FindUpgradeGroupOf(*object);
  // Only this path can return true. For a group, the result is false even if all its models were
  // already unlocked.
  if (!group) return AddAndSaveSoon(StoredProgress().RewardPlacementModelsUnlocked, furnitureModelId);
  UnlockFurnitureModelsOfGroup(*group, design->PlacementIndex);
  return kWasNotSet;
}

bool Progression::CheckRewardPlacementModelUnlocked(ModelId modelId) {
  return std::ranges::count(StoredProgress().RewardPlacementModelsUnlocked, modelId) > 0;
}

Progression::WasAlreadySet Progression::CheckRewardPlacementModelSeen(ModelId furnitureModelId) {
  return AddAndSaveSoon(StoredProgress().RewardPlacementModelsSeen, furnitureModelId);
}

void Progression::AddNeededAssetPacks(const std::vector<std::string>& assetPacks) {
  // Doesn't mark the progress as dirty, so adding packs causes no save by itself.
  for (const std::string& pack : assetPacks) AddOnce(StoredProgress().AssetPacksNeeded, pack);
}

void Progression::PersistString(const std::string& key, std::string data) {
  Keeper().PersistString(key, std::move(data));
}

const std::string* Progression::TryGetPersistedString(const std::string& key) {
  return Keeper().FindString(key);
}

}  // namespace Vantorel::Museum
