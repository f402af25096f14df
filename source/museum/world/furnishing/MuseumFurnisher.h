#pragma once

#include "museum/world/furnishing/CustomFurnisher.h"
#include "museum/world/furnishing/ObjectVisuals.h"

namespace Vantorel::Museum {

class MuseumBuildingManager;

// Keeps the scene in step with the database's objects, be they furniture or a room's walls and floors.
//
//   co_await furnisher.SetPlacement(bench, 1).AwaitFinish();
//   furnisher.SetPlacement(wallpaper, 2, PlacementChange::kPreview);
//
// The template museum/world/furnisher has one with all its transitions. It restores its section of the save.
class MuseumFurnisher : public Engine::Component, public Engine::Single<MuseumFurnisher> {
 public:
  Engine::MaterialRef DefaultModelMaterial = std::make_shared<Engine::MeshMaterial>();
  Engine::Ref<MuseumBuildingManager> Building;                 // by default the one that there is
  std::vector<Engine::Ref<CustomFurnisher>> CustomFurnishers;  // its rooms join these
  std::vector<ObjectId> UpgradableObjectGroupVisualObjectIds;  // those that stand for their groups in dialogs
  std::vector<PlacementAnimationDefinition> Animations;
  FIELDS(DefaultModelMaterial, Building, CustomFurnishers, UpgradableObjectGroupVisualObjectIds, Animations)

  // The one way to change an object's look. Its record, and the save if that is wanted, hold the index when
  // this returns; one without a placement, such as -1, leaves it hidden or bare. The result runs for as long
  // as furniture changes; nobody waits for walls and floors.
  Zelbrook::Utils::CoroutinePlus SetPlacement(ObjectId objectId, int index,
                                              PlacementChange change = PlacementChange::kPlayed);
  // Loads a look without showing it.
  Engine::Routine Preload(ObjectId objectId, int index);
  Engine::Box GetBounds(const ObjectDefinition& objectDefinition) const;
  // None for an engine object, and until it has been built.
  ObjectVisuals* VisualsOf(ObjectId objectId) const;

  // For the launch, in this order, with the save loaded in between.
  Engine::Routine PreloadCurrentSetup();
  float PreloadProgress = 0;
  void ApplyPreload();

  // After packs have been installed.
  Engine::Routine ReloadSprites(std::function<void(float)> progress);

  // Follows a changed record.
  void UpdateObject(ObjectId objectId);

  // For starting over: leaves walls and floors bare; removes all furniture; builds everything anew.
  void ResetCustomFurnishing();
  void Clear();
  void ResetFurnishing();

  std::vector<CustomFurnisherDefinition> GetAllCustomFurnishers() const;
  // Gives a record to each engine object that the content does not list, or a fresh one to all.
  void SetupEngineObjects(bool overwrite = false);

  // Spare: nothing calls these at present.
  void UpdateEngineObject(const std::string& namespacedEngineId);
  void RemoveObject(ObjectId objectId, bool alsoRemoveFromDatabase);
  // For tools; see CustomFurnisher.
  void ReplaceCustomFurnisherShaders(const std::string& shader);
  template <class T>
  void SetCustomFurnisherShaderProperty(T Engine::MeshMaterial::* property,
                                        const std::type_identity_t<T>& value) {
    for (const auto& furnisher : CustomFurnishers) furnisher->SetMaterialShaderProperty(property, value);
  }

 private:
  static constexpr int kFirstEngineObjectId = 1'000'000'000;

  void OnCreate() override;
  void RestorePlacement(const ObjectDefinition& object, int index);

  ObjectVisuals& Built(const ObjectDefinition& object);

  // For engine objects.
  void ApplyCustomFurnishing(const ObjectDefinition& object, int placementIndex, bool skipTransition,
                             bool saveChoice);
  Engine::Routine PreloadCustomFurnishing(const ObjectDefinition& object, int placementIndex);
  void ResetCustomFurnisher(ObjectDefinition object);
  std::vector<CustomFurnisher*> FurnishersOf(const ObjectDefinition& object) const;

  std::unordered_map<ObjectId, Engine::Ref<ObjectVisuals>> spawnedObjects_;
  std::shared_ptr<PlacementAnimations> animationClipsById_ = std::make_shared<PlacementAnimations>();
  int engineIdPointer_ = kFirstEngineObjectId;
};

}  // namespace Vantorel::Museum
