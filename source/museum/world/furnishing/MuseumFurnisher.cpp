/*
 * Applies the chosen designs to the objects in the museum and keeps the database, the save and the
 * visible scene in step. Changes go through SetPlacement, which stores the new index and then
 * branches: furniture is shown by an ObjectVisuals that is created on demand, and walls and floors
 * are passed to the CustomFurnishers that accept them. Engine objects need a database record
 * before they can change, so SetupEngineObjects has to run before their designs are applied.
 * Preloading only fetches assets; ApplyPreload then shows the designs.
 */
#include "museum/world/furnishing/MuseumFurnisher.h"

#include "engine/base/Assets.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/SaveSections.h"
#include "museum/world/furnishing/LastShownModels.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "utils/CoroutineGroup.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::CoroutineGroup;
using Zelbrook::Utils::CoroutinePlus;

namespace {

constexpr int kMaxParallelLoads = 30;
constexpr char kUpdateError[] = "Attempted to update object";
constexpr char kShowError[] = "Invalid object referenced from ObjectVisuals";

// Furniture is saved by placement id, not by list position: index 2 with the placement id 57 is
// saved as 57. Index 0 and -1 are saved unchanged, and a positive index without a design becomes
// -1.
int ValueToSave(const ObjectDefinition& object, int index) {
  if (index <= 0) return index;
  const PlacementDefinition* design = object.TryGetPlacementByIndex(index);
  return design ? design->PlacementId.number : -1;
}

// Hides the object before it is destroyed, because this also removes its design from the list of visible
// designs that scripts can read.
void HideAndDestroy(ObjectVisuals& visuals) {
  visuals.SetObjectPlacementIndex(-1, DesignChange::Mode::AtOnce);
  visuals.Self().Destroy();
}

// Takes a reference and an id, and looks both up when it runs, because the furnisher or the object
// may be gone by then.
Routine PreloadObject(Ref<MuseumFurnisher> furnisher, ObjectId objectId) {
  const ObjectDefinition* object = RenoDatabase::ObjectDefinition(objectId, kUpdateError);
  if (furnisher && object) co_await furnisher->Preload(objectId, object->CurrentPlacementIndex);
}

}  // namespace

void MuseumFurnisher::OnCreate() {
  if (!Building) Building = MuseumBuildingManager::Instance();
  if (Building) {
    // Rooms that are already in the list aren't added twice, so each furnisher applies a design
    // once.
    for (const auto& room : Building->AllRooms()) AddOnce(CustomFurnishers, Ref<CustomFurnisher>(room));
  }
  // Must come after the rooms have been added, because the records are made from the
  // CustomFurnishers list.
  SetupEngineObjects();
  for (const auto& animation : Animations) (*animationClipsById_)[animation.name] = animation;

  RenoDatabase::BeforeClear().Subscribe(*this, &MuseumFurnisher::Clear);
  SaveSections::Current().ShowDesign.Subscribe(*this, &MuseumFurnisher::RestoreDesign);
}

void MuseumFurnisher::RestoreDesign(const ObjectDefinition& object, int designIndex) {
  const ObjectId id = object.ObjectId;
  const bool showsModelOfPreviousDesign =
      LastShownModels::IsLastShownModelKept(object.TryGetPlacementByIndex(designIndex));
  if (showsModelOfPreviousDesign) RestoreModelOfPreviousDesign(id);
  SetPlacement(id, designIndex, DesignChange::kRestored);
}

void MuseumFurnisher::RestoreModelOfPreviousDesign(ObjectId id) {
  // Show the object's initial design now if the object hasn't been shown yet. Without this call, SetPlacement
  // would show the initial design later, and its model would replace the model from the save.
  UpdateObject(id);
  LastShownModels::RestoreLastShownModelFromSave(id);
}

// Returns the transition of furniture. For walls, floors and unknown objects the result is empty,
// so there is nothing to wait for.
CoroutinePlus MuseumFurnisher::SetPlacement(ObjectId objectId, int designIndex, DesignChange change) {
  const auto* storedObject = RenoDatabase::ObjectDefinition(objectId, kShowError);
  if (!storedObject) return {};
  // The changed copy is stored before anything is shown, so code that reads the database during
  // the change finds the new index. The old index survives only in previousDesignIndex.
  ObjectDefinition object = *storedObject;
  const int previousDesignIndex = std::exchange(object.CurrentPlacementIndex, designIndex);
  RenoDatabase::Store(object);
  const bool isFurniture = !object.IsEngineObject();
  if (isFurniture) return ChangeFurniture(object, previousDesignIndex, change);
  ChangeWallOrFloor(object, previousDesignIndex, change);
  return {};
}

CoroutinePlus MuseumFurnisher::ChangeFurniture(const ObjectDefinition& object, int previousDesignIndex,
                                               DesignChange change) {
  const int index = object.CurrentPlacementIndex;
  // Previews and restored designs have `saved` set to false, so they write neither the placement
  // here nor the kept model below.
  if (change.saved) Progression::SetObjectPlacement(object.ObjectId, ValueToSave(object, index));
  ObjectVisuals& visuals = GetOrCreateVisuals(object);
  // If the object hasn't been shown yet, show its previous design first, because the new design may keep the
  // model of the previous one.
  const bool isPreviousDesignMissing = !visuals.HasBeenShownBefore();
  if (isPreviousDesignMissing)
    visuals.SetObjectPlacementIndex(previousDesignIndex, DesignChange::Mode::AtOnce);
  const CoroutinePlus transition = visuals.SetObjectPlacementIndex(index, change.mode);
  const bool keepsLastShownModel =
      LastShownModels::IsLastShownModelKept(object.TryGetPlacementByIndex(index));
  if (change.saved && keepsLastShownModel) LastShownModels::SaveLastShownModel(object.ObjectId);
  return transition;
}

void MuseumFurnisher::ChangeWallOrFloor(const ObjectDefinition& object, int previousDesignIndex,
                                        DesignChange change) {
  const PlacementDefinition* previousDesign = object.TryGetPlacementByIndex(previousDesignIndex);
  // A design that the player can't select counts as a ruin. A preview on a ruined wall is
  // therefore animated, while a preview that replaces a selectable wallpaper appears at once.
  // Without a previous design, a preview isn't animated either.
  const bool wasRuin = previousDesign && !previousDesign->Selectable;
  const bool isAnimated =
      change.mode == DesignChange::Mode::Animated || (change.mode == DesignChange::Mode::Preview && wasRuin);
  ApplyCustomFurnishing(object, object.CurrentPlacementIndex, /*skipTransition=*/!isAnimated, change.saved);
}

// For furniture this creates the visuals but doesn't set a design. That is why other methods ask
// HasBeenShownBefore instead of checking whether visuals exist.
Routine MuseumFurnisher::Preload(ObjectId objectId, int designIndex) {
  const auto* object = RenoDatabase::ObjectDefinition(objectId, kShowError);
  if (!object) return {};
  if (object->IsEngineObject()) return PreloadCustomFurnishing(*object, designIndex);
  return GetOrCreateVisuals(*object).PreloadObjectPlacementIndex(designIndex);
}

// Furniture is looked up first. For walls and floors, the first furnisher that accepts the object
// decides, and without one the box is a default one.
Box MuseumFurnisher::GetBounds(const ObjectDefinition& objectDefinition) const {
  if (const ObjectVisuals* visuals = FindVisuals(objectDefinition.ObjectId)) return visuals->GetBounds();
  const auto furnishers = FindFurnishersFor(objectDefinition);
  return furnishers.empty() ? Box() : furnishers.front()->GetBounds(objectDefinition);
}

ObjectVisuals* MuseumFurnisher::FindVisuals(ObjectId objectId) const {
  const auto found = spawnedObjects_.find(objectId);
  // The entry can outlive its visuals, for example after RemoveObject, so the result can be null
  // even if the id is found.
  return found == spawnedObjects_.end() ? nullptr : found->second.Get();
}

Routine MuseumFurnisher::PreloadCurrentSetup() {
  const Ref self(*this);
  CoroutineGroup loads;
  for (const ObjectId id : RenoDatabase::AllObjectDefinitionKeys()) loads.With(PreloadObject(self, id));
  loads.ProgressChanged().Subscribe(*this, [this](float fraction) { PreloadProgress = fraction; });
  co_await loads.All(kMaxParallelLoads).AwaitFinish();
  // The furnisher may have been destroyed during the wait, so its member is set only if it still
  // exists.
  if (self) PreloadProgress = 1;
}

void MuseumFurnisher::ApplyPreload() {
  // Creates missing records of walls and floors first, so that the loop below reaches them too.
  SetupEngineObjects();
  for (const ObjectId id : RenoDatabase::AllObjectDefinitionKeys()) UpdateObject(id);
}

// Only objects that have visuals take part, so walls and floors are left out. `progress` may be
// empty.
Routine MuseumFurnisher::ReloadSprites(std::function<void(float)> progress) {
  CoroutineGroup loads;
  for (const ObjectId id : RenoDatabase::AllObjectDefinitionKeys()) {
    if (const ObjectVisuals* visuals = FindVisuals(id)) loads.With(ObjectVisuals::ReloadSprites(*visuals));
  }
  if (progress) loads.ProgressChanged().Subscribe(*this, progress);
  co_await loads.All(kMaxParallelLoads).AwaitFinish();
  Assets::ReleaseUnused();
}

// Furniture always gets its new position, but its design is set only if none has been shown yet.
// Walls and floors get their current design again on each call. Nothing is written to the save.
void MuseumFurnisher::UpdateObject(ObjectId objectId) {
  const auto* object = RenoDatabase::ObjectDefinition(objectId, kUpdateError);
  if (!object) return;
  if (!object->IsEngineObject()) {
    ObjectVisuals& visuals = GetOrCreateVisuals(*object);
    visuals.UpdatePositions(*object);
    if (visuals.HasBeenShownBefore()) return;
  }
  SetPlacement(objectId, object->CurrentPlacementIndex, DesignChange::kRestored);
}

// Expects the id with its room, in the form "RoomId::EngineId". An unknown id is ignored.
void MuseumFurnisher::UpdateEngineObject(const std::string& idOfWallOrFloorGroup) {
  const auto& ids = RenoDatabase::EngineObjectsIdMapping();
  if (const auto id = ids.find(idOfWallOrFloorGroup); id != ids.end()) UpdateObject(id->second);
}

void MuseumFurnisher::RemoveObject(ObjectId objectId, bool alsoRemoveFromDatabase) {
  const auto* object = RenoDatabase::ObjectDefinition(objectId, "Attempted to remove object");
  ObjectVisuals* visuals = FindVisuals(objectId);
  // An object without visuals, such as a wall, also stays in the database.
  if (!object || !visuals) return;
  HideAndDestroy(*visuals);
  if (alsoRemoveFromDatabase) RenoDatabase::Remove(*object);
}

void MuseumFurnisher::RemoveWallpapersAndFloorings() {
  for (ObjectDefinition& object : RenoDatabase::AllObjectDefinitions()) {
    if (object.IsEngineObject()) ResetCustomFurnisher(std::move(object));
  }
}

void MuseumFurnisher::Clear() {
  // Empties the map before destroying anything, so a lookup during the loop can't find visuals
  // that are about to go. ResetFurnishing relies on the empty map to build all furniture anew.
  for (const auto& [id, visuals] : std::exchange(spawnedObjects_, {})) {
    if (visuals) HideAndDestroy(*visuals);
  }
}

void MuseumFurnisher::ResetFurnishing() {
  Clear();
  ApplyPreload();
}

std::vector<CustomFurnisherDefinition> MuseumFurnisher::GetAllCustomFurnishers() const {
  std::vector<CustomFurnisherDefinition> definitions;
  for (const auto& furnisher : CustomFurnishers)
    std::ranges::move(furnisher->GetCustomFurnisherDefinitions(), std::back_inserter(definitions));
  return definitions;
}

void MuseumFurnisher::SetupEngineObjects(bool replaceExistingDatabaseRecords) {
  for (const CustomFurnisherDefinition& definition : GetAllCustomFurnishers()) {
    // The brackets add an id of 0 for a group that isn't known yet, and 0 is then replaced with
    // the next free number. A known group keeps its id even when its record is replaced, so
    // references to the id stay valid.
    ObjectId& id = RenoDatabase::EngineObjectsIdMapping()[definition.NamespacedEngineId()];
    if (id > 0 && !replaceExistingDatabaseRecords) continue;
    if (id == 0) id = ObjectId(nextEngineObjectId_++);
    RenoDatabase::Store(ObjectDefinition{id, definition.RoomId, definition.EngineId, definition.Name});
  }
}

void MuseumFurnisher::ReplaceCustomFurnisherShaders(const std::string& newShaderOfWallsAndFloors) {
  for (const auto& furnisher : CustomFurnishers) furnisher->ReplaceShaders(newShaderOfWallsAndFloors);
}

ObjectVisuals& MuseumFurnisher::GetOrCreateVisuals(const ObjectDefinition& object) {
  Ref<ObjectVisuals>& visuals = spawnedObjects_[object.ObjectId];
  if (!visuals) {
    visuals = ObjectVisuals::BuildContainer(object, Self());
    visuals->Animations = animationClipsById_;
  }
  // Runs for existing visuals too, so they receive the designs of the record that was passed in.
  // The room is null if there is no building.
  visuals->AddDesigns(object, DefaultModelMaterial,
                      Building ? Building->GetRoomById(object.RoomId) : nullptr);
  return *visuals;
}

void MuseumFurnisher::ApplyCustomFurnishing(const ObjectDefinition& object, int designIndex,
                                            bool skipTransition, bool saveChoice) {
  for (CustomFurnisher* furnisher : FindFurnishersFor(object))
    furnisher->Furnish(object, designIndex, skipTransition);
  // Unlike furniture, walls and floors save the index itself, and -1 (nothing shown) is saved as
  // 0.
  if (saveChoice) Progression::SetObjectPlacement(object.ObjectId, std::max(designIndex, 0));
}

Routine MuseumFurnisher::PreloadCustomFurnishing(const ObjectDefinition& object, int designIndex) {
  Routine loading;
  for (CustomFurnisher* furnisher : FindFurnishersFor(object))
    loading = furnisher->PreloadFurnishing(object, designIndex);
  return loading;
}

void MuseumFurnisher::ResetCustomFurnisher(ObjectDefinition wallOrFloor) {
  wallOrFloor.Placements.clear();
  // Has to come before SetPlacement, which reads the record from the database again and would
  // otherwise store the old designs along with the index -1.
  RenoDatabase::Store(wallOrFloor);
  SetPlacement(wallOrFloor.ObjectId, -1, DesignChange::kAtOnce);
}

// Several furnishers can accept the same object, and Furnish is then called on each of them in
// list order.
std::vector<CustomFurnisher*> MuseumFurnisher::FindFurnishersFor(const ObjectDefinition& wallOrFloor) const {
  std::vector<CustomFurnisher*> furnishers;
  for (const auto& furnisher : CustomFurnishers) {
    if (furnisher && furnisher->CanFurnish(wallOrFloor)) furnishers.push_back(furnisher.Get());
  }
  return furnishers;
}

}  // namespace Vantorel::Museum
