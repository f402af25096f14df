#pragma once

#include "museum/world/furnishing/CustomFurnisher.h"
#include "museum/world/furnishing/ObjectVisuals.h"

namespace Vantorel::Museum {

class MuseumBuildingManager;

// Shows the objects of the database in the scene: furniture, and the walls and floors of rooms.
//
//   co_await furnisher.SetPlacement(bench, 1).AwaitFinish();
//   furnisher.SetPlacement(wallpaper, 2, DesignChange::kPreview);
//
// The template museum/world/furnisher contains a MuseumFurnisher with the animations of furniture, for
// example for the change from a ruined bench to a new one. When a save is loaded, the MuseumFurnisher shows
// the saved designs.
class MuseumFurnisher : public Engine::Component, public Engine::Single<MuseumFurnisher> {
 public:
  Engine::MaterialRef DefaultModelMaterial = std::make_shared<Engine::MeshMaterial>();
  Engine::Ref<MuseumBuildingManager> Building;  // by default the current one
  // The objects that show wallpapers and floorings. Each room of the building is a CustomFurnisher, and is
  // added automatically.
  std::vector<Engine::Ref<CustomFurnisher>> CustomFurnishers;
  // Objects whose pictures represent their groups in dialogs.
  std::vector<ObjectId> UpgradableObjectGroupVisualObjectIds;
  std::vector<PlacementAnimationDefinition> Animations;
  FIELDS(DefaultModelMaterial, Building, CustomFurnishers, UpgradableObjectGroupVisualObjectIds, Animations)

  // Changes the design of an object. All changes must use this function. It immediately stores the new design
  // in the RenoDatabase and, if `change` says so, also in the save. The index -1 hides furniture, and removes
  // the wallpaper or flooring from walls and floors. The returned coroutine runs while furniture changes. For
  // walls and floors there is nothing to wait for.
  Zelbrook::Utils::CoroutinePlus SetPlacement(ObjectId objectId, int designIndex,
                                              DesignChange change = DesignChange::kAnimated);
  // Loads the pictures and the model of a design without showing it.
  Engine::Routine Preload(ObjectId objectId, int designIndex);
  Engine::Box GetBounds(const ObjectDefinition& objectDefinition) const;
  // Returns null for parts of the building, and for furniture that hasn't been created yet.
  ObjectVisuals* FindVisuals(ObjectId objectId) const;

  // Called while the game starts. Before the save is loaded, PreloadCurrentSetup loads the pictures and
  // models of the objects' initial designs. After the save is loaded, ApplyPreload shows all objects.
  Engine::Routine PreloadCurrentSetup();
  float PreloadProgress = 0;
  void ApplyPreload();

  // Loads missing pictures after asset packs have been installed.
  Engine::Routine ReloadSprites(std::function<void(float)> progress);

  // Updates an object in the scene after its ObjectDefinition in the RenoDatabase has changed. This doesn't
  // change the design of furniture that has been shown before. Use SetPlacement for that.
  void UpdateObject(ObjectId objectId);

  // Called when a developer restarts the story at a task. Clear removes all furniture, and ResetFurnishing
  // creates everything again.
  void RemoveWallpapersAndFloorings();
  void Clear();
  void ResetFurnishing();

  std::vector<CustomFurnisherDefinition> GetAllCustomFurnishers() const;
  // Adds a record to the RenoDatabase for each wall and floor that has none yet. If
  // `replaceExistingDatabaseRecords` is true, the existing records are replaced, too.
  void SetupEngineObjects(bool replaceExistingDatabaseRecords = false);

  // Spare: not called in this repository, but code outside it may use these functions.
  void UpdateEngineObject(const std::string& idOfWallOrFloorGroup);
  void RemoveObject(ObjectId objectId, bool alsoRemoveFromDatabase);
  // These two functions are for developer tools; see CustomFurnisher.
  void ReplaceCustomFurnisherShaders(const std::string& newShaderOfWallsAndFloors);
  template <class T>
  void SetCustomFurnisherShaderProperty(T Engine::MeshMaterial::* property,
                                        const std::type_identity_t<T>& value) {
    for (const auto& furnisher : CustomFurnishers) furnisher->SetMaterialShaderProperty(property, value);
  }

 private:
  static constexpr int kFirstEngineObjectId = 1'000'000'000;

  void OnCreate() override;
  void RestoreDesign(const ObjectDefinition& object, int designIndex);
  // Called for a design that keeps the model of the object's previous design. Reads from the save which model
  // this is.
  void RestoreModelOfPreviousDesign(ObjectId id);

  Zelbrook::Utils::CoroutinePlus ChangeFurniture(const ObjectDefinition& object, int previousDesignIndex,
                                                 DesignChange change);
  void ChangeWallOrFloor(const ObjectDefinition& object, int previousDesignIndex, DesignChange change);
  ObjectVisuals& GetOrCreateVisuals(const ObjectDefinition& object);

  // These functions are for engine objects, which are the walls and floors of the building.
  void ApplyCustomFurnishing(const ObjectDefinition& object, int designIndex, bool skipTransition,
                             bool saveChoice);
  Engine::Routine PreloadCustomFurnishing(const ObjectDefinition& object, int designIndex);
  void ResetCustomFurnisher(ObjectDefinition wallOrFloor);
  std::vector<CustomFurnisher*> FindFurnishersFor(const ObjectDefinition& wallOrFloor) const;

  std::unordered_map<ObjectId, Engine::Ref<ObjectVisuals>> spawnedObjects_;
  std::shared_ptr<PlacementAnimations> animationClipsById_ = std::make_shared<PlacementAnimations>();
  int nextEngineObjectId_ = kFirstEngineObjectId;
};

}  // namespace Vantorel::Museum
