#pragma once

#include "museum/assets/sheets/BundledAssets.h"
#include "museum/data/content/AssetRecords.h"
#include "museum/data/content/WorldRecords.h"
#include "ui/UvRawImage.h"

namespace Vantorel::Museum {

// Shows the picture of an asset on a canvas, as large as fits into the rectangle that it had at first. While
// that is a frame of a sprite sheet, the sheet stays loaded.
class SpritesheetUiImage : public Zelbrook::Utils::UvRawImage {
 public:
  // Makes one that fills the frame, for the bridge's ShowModelPicture. False when the model has no picture.
  static bool ShowModelIn(Engine::RectNode& frame, ModelId modelId);

  // The room that it has.
  Engine::Vec2 ImageSize{0};

  void SetTextureAsset(const AssetDefinition& asset);
  // A record that is missing is logged with the text, and the image stays as it is.
  void SetModel(const ModelDefinition& model, std::string_view error);
  void SetModelId(ModelId modelId, std::string_view error);
  void SetPlacement(const PlacementDefinition& placement, std::string_view error);
  // Furniture, a floor or a wall, as it looks best on a card.
  void SetLook(const ModelDefinition& model, std::string_view error);

  // Width by height.
  void SetAspectRatio(float aspect);
  void SetAspectRatio(const SpriteFrame& frame);
  void SetAspectRatio(const AssetDefinition& asset);
  void SetAspectRatio(const Engine::Texture& texture);
  // It stays where it is, and grows and shrinks with its parent from now on.
  void MatchAnchorsToCorners();

  void FreePreviousSheet();

 private:
  void OnCreate() override;
  void OnDestroy() override;
  void ShowFrame(const SheetSprite& sprite);
  void ShowOwnTexture(const AssetDefinition& asset);
  void Enlarge();
  void Repeat();

  SpritesheetRef sheet_;
  Engine::Subscription textureUpdates_;
  int assetsShown_ = 0;  // tells a late picture from the one that is wanted
};

}  // namespace Vantorel::Museum
