#pragma once

#include "museum/assets/sheets/BundledAssets.h"
#include "museum/data/content/AssetRecords.h"
#include "museum/data/content/WorldRecords.h"
#include "ui/UvRawImage.h"

namespace Vantorel::Museum {

// Shows the picture of an asset on a canvas. The picture is as large as possible within the original size of
// this component's node. If it is part of a sprite sheet, the sheet stays loaded as long as the picture is
// shown.
class SpritesheetUiImage : public Zelbrook::Utils::UvRawImage {
 public:
  // Adds the model's picture to `frame`, as large as possible. Returns false if the model has no picture. The
  // hidden-object game calls this function through MetagameApi::ShowModelPicture.
  static bool ShowPictureOfModelIn(Engine::RectNode& frame, ModelId modelId);

  // The space that is available for the picture.
  Engine::Vec2 ImageSize{0};

  void SetTextureAsset(const AssetDefinition& asset);
  // If the content doesn't contain the model or its picture, these functions log
  // `messageToLogIfPictureIsMissing`, and the image stays unchanged.
  void SetModel(const ModelDefinition& model, std::string_view messageToLogIfPictureIsMissing);
  void SetModelId(ModelId modelId, std::string_view messageToLogIfPictureIsMissing);
  void SetPlacement(const PlacementDefinition& design, std::string_view messageToLogIfPictureIsMissing);
  // Shows furniture, a floor or a wall on a card, enlarged or repeated so that it fills the card well.
  void ShowModelOnMenuCard(const ModelDefinition& model, std::string_view messageToLogIfPictureIsMissing);

  // The width divided by the height.
  void SetAspectRatio(float aspect);
  void SetAspectRatio(const SpriteFrame& frame);
  void SetAspectRatio(const AssetDefinition& asset);
  void SetAspectRatio(const Engine::Texture& texture);
  // Changes the anchors to the image's corners. The image stays where it is, and from now on it is scaled
  // with its parent.
  void MatchAnchorsToCorners();

  void FreePreviousSheet();

 private:
  void OnCreate() override;
  void OnDestroy() override;
  // Loads the sheet, keeps it loaded, and shows its texture.
  void UseSheet(const SpritesheetRef& sheet);
  void ShowSprite(const SheetSprite& sprite);
  void ShowUncroppedTexture(const AssetDefinition& asset);
  void EnlargePictureForMenuCard();
  void TilePictureForMenuCard();

  SpritesheetRef sheet_;
  Engine::Subscription textureUpdates_;
  int latestRequest_ = 0;  // identifies the latest picture; earlier ones that arrive late are ignored
};

}  // namespace Vantorel::Museum
