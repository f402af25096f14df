#pragma once

#include <span>

#include "engine/render/Mesh.h"
#include "engine/scene/Component.h"
#include "museum/assets/sheets/MeshBatches.h"
#include "museum/assets/sheets/Spritesheet.h"
#include "museum/assets/sheets/SpritesheetPacks.h"

namespace Vantorel::Museum {

// The picture of an asset: a frame in a sprite sheet.
struct SheetSprite {
  SpritesheetRef sheet;
  SpriteFrame frame;
};

// The museum's registered pictures and meshes, by asset id. They are part of the game or come from asset
// packs, and stay registered until the program ends. An instance of this component registers the sheets and
// meshes in its fields.
class BundledAssets : public Engine::Component, public SpritesheetPacks {
 public:
  using Progress = std::function<void(float fraction)>;

  std::vector<SpritesheetRef> AddSpritesheets;
  std::vector<MeshBatchRef> AddMeshBatches;
  FIELDS(AddSpritesheets, AddMeshBatches)

  // All registered sheets, in the order of their registration.
  static const std::vector<SpritesheetRef>& Spritesheets();
  static const std::unordered_map<AssetId, SheetSprite>& Sprites();
  static const std::unordered_map<AssetId, Engine::MeshRef>& Meshes();
  static const SheetSprite* FindSprite(AssetId assetId);
  static Engine::MeshRef FindMesh(AssetId assetId);

  // Registers a sheet and its frames. If another sheet has the same image name, or another frame the same
  // asset id, the earlier one is kept and a warning is logged.
  static void RegisterSpritesheet(const SpritesheetRef& sheet);
  static void RegisterSpritesheets(std::span<const SpritesheetRef> sheets);
  static Engine::Event<const SpritesheetRef&>& SheetRegistered();
  // If two meshes have the same asset id, the later one replaces the earlier one.
  static void RegisterMeshes(const Modelling::MeshBatchContainer& container);
  static void RegisterMeshes(std::span<const MeshBatchRef> batches);

  // Registers the sheets of the asset packs, in the order in which the settings list the packs. Stops at the
  // first pack that isn't installed.
  static Engine::Routine RegisterAssetPackSpritesheets(Progress progress);
  // Returns whether this is a pack with sprite sheets that hasn't been registered since the program was
  // started.
  static bool ContainsUnregisteredSpritesheets(const std::string& assetPackName);
  // Registers the sprite sheets of an asset pack. Does nothing if `bundle` is null.
  static Engine::Routine RegisterSpriteSheetBundle(std::string packName, AssetBundleRef bundle,
                                                   Progress progress);

 private:
  void OnCreate() override;
};

}  // namespace Vantorel::Museum
