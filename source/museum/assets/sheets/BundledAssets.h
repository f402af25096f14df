#pragma once

#include <span>

#include "engine/render/Mesh.h"
#include "engine/scene/Component.h"
#include "museum/assets/sheets/MeshBatches.h"
#include "museum/assets/sheets/SheetPacks.h"
#include "museum/assets/sheets/Spritesheet.h"

namespace Vantorel::Museum {

// The picture of an asset.
struct SheetSprite {
  SpritesheetRef sheet;
  SpriteFrame frame;
};

// The museum's ready-made pictures and meshes by asset id, built in or from packs. Nothing is ever taken out.
// As a component it registers what its lists name.
class BundledAssets : public Engine::Component, public SheetPacks {
 public:
  using Progress = std::function<void(float share)>;

  std::vector<SpritesheetRef> AddSpritesheets;
  std::vector<MeshBatchRef> AddMeshBatches;
  FIELDS(AddSpritesheets, AddMeshBatches)

  // In the order of their registration.
  static const std::vector<SpritesheetRef>& Spritesheets();
  static const std::unordered_map<AssetId, SheetSprite>& Sprites();
  static const std::unordered_map<AssetId, Engine::MeshRef>& Meshes();
  static const SheetSprite* FindSprite(AssetId assetId);
  static Engine::MeshRef FindMesh(AssetId assetId);

  // Of two sheets with one image name, or two frames with one id, the first stays.
  static void RegisterSpritesheet(const SpritesheetRef& sheet);
  static void RegisterSpritesheets(std::span<const SpritesheetRef> sheets);
  static Engine::Event<const SpritesheetRef&>& SheetRegistered();
  // Of two meshes with one id, the later stays.
  static void RegisterMeshes(const Modelling::MeshBatchContainer& container);
  static void RegisterMeshes(std::span<const MeshBatchRef> containers);

  // The sheets of the packs, in their order, up to the first pack that is not installed.
  static Engine::Routine RegisterAssetPackSpritesheets(Progress progress);
  // Whether it is a pack with sheets that has not been registered in this run.
  static bool AwaitsRegistration(const std::string& packName);
  // Does nothing without a bundle.
  static Engine::Routine RegisterSpriteSheetBundle(std::string packName, AssetBundleRef bundle,
                                                   Progress progress);

 private:
  void OnCreate() override;
};

}  // namespace Vantorel::Museum
