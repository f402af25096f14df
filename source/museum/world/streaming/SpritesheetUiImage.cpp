/*
 * Finds the picture of a placement, model or asset and fits it into the node without distortion.
 * Requests are narrowed down to an asset, and SetTextureAsset then takes one of two routes: a
 * sprite from a bundled sheet is cut out with UVs, while other pictures are loaded as whole
 * textures that arrive in a callback. Both routes size the node through SetAspectRatio, within the
 * space in ImageSize. The lock count of a sheet must fall once for each time it was raised, so a
 * change of picture and the end of the component both go through FreePreviousSheet.
 */
#include "museum/world/streaming/SpritesheetUiImage.h"

#include "engine/render/Placeholder.h"
#include "museum/data/content/RenoDatabase.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

bool IsZero(Vec2 size) {
  // Compares the squared length, so sizes shorter than 0.00001 count as zero.
  return glm::dot(size, size) < 1e-10f;
}

}  // namespace

bool SpritesheetUiImage::ShowPictureOfModelIn(RectNode& frame, ModelId modelId) {
  const auto* model = RenoDatabase::ModelDefinition(modelId);
  const auto* asset = model ? RenoDatabase::AssetDefinition(model->TextureAssetId) : nullptr;
  if (!asset) return false;
  auto& node = frame.AddChild<RectNode>("Model");
  // The node fills the frame first, because OnCreate takes the node's size as the space for the
  // picture.
  node.FillParent();
  auto& image = node.Add<SpritesheetUiImage>();
  image.tapTarget = false;
  image.SetTextureAsset(*asset);
  return true;
}

void SpritesheetUiImage::OnCreate() {
  UvRawImage::OnCreate();
  // Recorded before SetAspectRatio changes the node, so that later pictures are fitted to the
  // original space and not to the previous picture.
  ImageSize = Self().Size();
}

void SpritesheetUiImage::OnDestroy() {
  FreePreviousSheet();
  UvRawImage::OnDestroy();
}

void SpritesheetUiImage::SetTextureAsset(const AssetDefinition& asset) {
  FreePreviousSheet();
  // Also needed when the new picture is a sprite: a texture still loading for the old one would
  // otherwise replace it.
  ++latestRequest_;
  const SheetSprite* sprite = BundledAssets::FindSprite(asset.AssetId);
  sprite ? ShowSprite(*sprite) : ShowUncroppedTexture(asset);
}

void SpritesheetUiImage::SetModel(const ModelDefinition& model,
                                  std::string_view messageToLogIfPictureIsMissing) {
  if (const auto* asset =
          RenoDatabase::AssetDefinition(model.TextureAssetId, messageToLogIfPictureIsMissing, model))
    SetTextureAsset(*asset);
}

void SpritesheetUiImage::SetModelId(ModelId modelId, std::string_view messageToLogIfPictureIsMissing) {
  if (const auto* model = RenoDatabase::ModelDefinition(modelId, messageToLogIfPictureIsMissing))
    SetModel(*model, messageToLogIfPictureIsMissing);
}

void SpritesheetUiImage::SetPlacement(const PlacementDefinition& design,
                                      std::string_view messageToLogIfPictureIsMissing) {
  SetModelId(design.ModelId, messageToLogIfPictureIsMissing);
}

void SpritesheetUiImage::ShowModelOnMenuCard(const ModelDefinition& model,
                                             std::string_view messageToLogIfPictureIsMissing) {
  SetModel(model, messageToLogIfPictureIsMissing);
  sheet_ ? EnlargePictureForMenuCard() : TilePictureForMenuCard();
}

// Furniture is painted with space for its shadow on both sides. So the picture can be enlarged, and this
// space may reach beyond the edge of the card.
void SpritesheetUiImage::EnlargePictureForMenuCard() {
  constexpr float kMinScale = 1.1f, kMaxScale = 1.45f;
  const Vec2 size = Self().Size();
  // A node of 120 by 100 is scaled by 1.1 * 1.2 = 1.32, and one of 200 by 100 is held at 1.45.
  if (size.y > 0) Self().SetScale(std::clamp(kMinScale * size.x / size.y, kMinScale, kMaxScale));
}

// Called for pictures that aren't in a sprite sheet, such as the patterns of wallpaper and flooring. A narrow
// strip of wallpaper is repeated side by side, because one strip shows too little of the pattern.
void SpritesheetUiImage::TilePictureForMenuCard() {
  const Vec2 strip = Self().Size();
  if (strip.x <= 0 || strip.x >= strip.y) return;
  // A strip of 60 by 200 gives round(3.33) = 3 columns and an aspect ratio of 3 * 60 / 200 = 0.9.
  // The node has to be widened along with the repeats, or they would be squeezed into the width of
  // one strip.
  const float columns = std::round(strip.y / strip.x);
  RepeatHorizontally(static_cast<int>(columns));
  SetAspectRatio(columns * strip.x / strip.y);
}

void SpritesheetUiImage::UseSheet(const SpritesheetRef& sheet) {
  sheet_ = sheet;
  // Subscribed before LoadSheet, so that an update of the texture during loading isn't missed.
  textureUpdates_ = sheet_->TextureUpdated.Subscribe([this](const auto& updated) { SetTexture(updated); });
  sheet_->LoadSheet();
  ++sheet_->locks;
  SetTexture(sheet_->GetTexture());
}

void SpritesheetUiImage::ShowSprite(const SheetSprite& sprite) {
  UseSheet(sprite.sheet);
  const SpriteFrame& frame = sprite.frame;
  const SpriteRect& frameRect = frame.Frame;
  const SpriteVector sheetSize = sheet_->Meta.Size;
  // A rotated sprite lies on its side in the sheet: one of 30 by 80 covers 80 by 30 there. The UVs
  // are these measures as fractions of the sheet's size.
  const Vec2 frameSize =
      frame.Rotated ? Vec2(frameRect.Height, frameRect.Width) : Vec2(frameRect.Width, frameRect.Height);
  UpdateUvs(frame.Rotated, frameSize.x / sheetSize.x, frameSize.y / sheetSize.y, frameRect.X / sheetSize.x,
            frameRect.Y / sheetSize.y);
  SetAspectRatio(frame);
}

void SpritesheetUiImage::ShowUncroppedTexture(const AssetDefinition& asset) {
  // An earlier sprite may have left its crop behind, which would cut a piece out of this texture.
  ResetUvs();
  SetTexture(nullptr);
  const bool isSizeKnown = asset.PixelWidth != 0 && asset.PixelHeight != 0;
  asset.LoadTexture(
      [self = Ref(*this), request = latestRequest_, isSizeKnown](const std::shared_ptr<Texture>& loaded) {
        // By the time the texture arrives, the component may be gone or may have been given
        // another picture.
        const bool isNoLongerNeeded = !self || self->latestRequest_ != request;
        if (isNoLongerNeeded) return;
        self->SetTexture(loaded ? loaded : PlaceholderTexture());
        if (loaded && !isSizeKnown) self->SetAspectRatio(*loaded);
      });
  // With a known size the node gets its shape at once; otherwise the callback sets it from the
  // loaded texture.
  if (isSizeKnown) SetAspectRatio(asset);
}

void SpritesheetUiImage::FreePreviousSheet() {
  textureUpdates_.End();
  // Clearing `sheet_` in the same step makes a second call harmless, as the lock is then not
  // lowered again.
  if (const SpritesheetRef sheet = std::exchange(sheet_, nullptr)) --sheet->locks;
}

void SpritesheetUiImage::SetAspectRatio(float aspect) {
  if (IsZero(ImageSize)) ImageSize = Self().Size();
  // Zero, infinite and NaN ratios, as from a picture without width or height, leave the node as it
  // is.
  if (IsZero(ImageSize) || !std::isnormal(aspect)) return;
  // In a space of 200 by 100, a ratio of 4 gives 200 by 50, and a ratio of 1 gives 100 by 100.
  const float height = std::min(ImageSize.x / aspect, ImageSize.y);
  Self().SetSize({height * aspect, height});
  MatchAnchorsToCorners();
}

void SpritesheetUiImage::SetAspectRatio(const SpriteFrame& frame) {
  SetAspectRatio(frame.SpriteSourceSize.Width / frame.SpriteSourceSize.Height);
}

void SpritesheetUiImage::SetAspectRatio(const AssetDefinition& asset) {
  SetAspectRatio(static_cast<float>(asset.PixelWidth) / static_cast<float>(asset.PixelHeight));
}

void SpritesheetUiImage::SetAspectRatio(const Texture& shown) {
  SetAspectRatio(static_cast<float>(shown.Width()) / static_cast<float>(shown.Height()));
}

void SpritesheetUiImage::MatchAnchorsToCorners() {
  RectNode& rect = Self();
  const Vec2 parentSize = rect.ParentRect() ? rect.ParentRect()->Size() : Vec2(0), size = rect.Size();
  if (parentSize.x <= 0 || parentSize.y <= 0) return;
  // Anchors are fractions of the parent. A centred image of 100 by 100 in a parent of 400 by 200
  // has its pivot at (200, 100) and its corners at (150, 50) and (250, 150), so its anchors become
  // (0.375, 0.25) and (0.625, 0.75).
  const Vec2 pivotPosition =
      glm::mix(rect.AnchorMin(), rect.AnchorMax(), rect.Pivot()) * parentSize + rect.Position();
  const Vec2 minCorner = pivotPosition - rect.Pivot() * size, maxCorner = minCorner + size;
  rect.SetAnchors(minCorner / parentSize, maxCorner / parentSize);
  // The new anchors already contain the offset, so keeping the old position would move the image
  // twice.
  rect.SetPosition({0, 0});
  rect.SetSize(size);
}

}  // namespace Vantorel::Museum
