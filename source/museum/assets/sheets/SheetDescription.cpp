/*
 * Reads the JSON description of an atlas and converts its frames from pixels, counted from the top
 * left, to texture coordinates, counted from the bottom left. FromJson accepts only an atlas with
 * a positive size, and ToAtlasFrame relies on this when it divides by it.
 */
#include "museum/assets/sheets/SheetDescription.h"

#include <charconv>

#include "museum/assets/sheets/UvRotation.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

Json ParseLeniently(const std::string& text) {
  try {
    return ParseJson(text);
  } catch (const JsonProblem&) {
    return ParseJson(text + "}");
  }
}

}  // namespace

std::string SpriteFrame::FilenameStem() const {
  return std::filesystem::path(Filename).stem().string();
}

// The whole stem must be one hexadecimal number of at most 32 bits. "0000ABCD.png" gives 43981,
// while "0000ABCD copy.png" gives nothing, because a second word ends up in `more`.
std::optional<Museum::AssetId> SpriteFrame::AssetId() const {
  std::string digits, more;
  std::istringstream(FilenameStem()) >> digits >> more;
  uint32_t id = 0;
  const char* end = digits.data() + digits.size();
  const auto [stop, error] = std::from_chars(digits.data(), end, id, 16);
  if (error != std::errc() || stop != end || !more.empty()) return std::nullopt;
  return Museum::AssetId(static_cast<int>(id));
}

SheetDescription SheetDescription::FromJson(const std::string& text, const std::string& source) {
  SheetDescription description;
  JsonReader reader(source);
  JsonCodec<SheetDescription>::Read(reader, ParseLeniently(text), description);
  const SpriteVector size = description.Meta.Size;
  // The negated form also rejects NaN, which a test for `<= 0` would let through.
  if (!(size.x > 0 && size.y > 0)) throw JsonProblem("the atlas has no size");
  return description;
}

std::string SheetDescription::PicturePath(const std::string& descriptionFile) {
  return std::filesystem::path(descriptionFile).replace_extension(".png").generic_string();
}

// The name must include the extension. The pointer is valid only as long as Frames isn't changed.
const SpriteFrame* SheetDescription::TryGetFrame(std::string_view name) const {
  const auto found = std::ranges::find(Frames, name, &SpriteFrame::Filename);
  return found != Frames.end() ? &*found : nullptr;
}

AtlasFrame SheetDescription::ToAtlasFrame(const SpriteFrame& frame) const {
  const Vec2 atlasSize(Meta.Size.x, Meta.Size.y), untrimmedSize(frame.SourceSize.x, frame.SourceSize.y);
  const SpriteRect& visibleArea = frame.SpriteSourceSize;
  // Y is flipped here: in an atlas of 1024 by 512 pixels, a frame at (256, 128) has its top left
  // at (0.25, 0.75).
  const Vec2 frameTopLeft(frame.Frame.X / atlasSize.x, 1 - frame.Frame.Y / atlasSize.y);

  // Leads from the top left of the visible area to the bottom left of the untrimmed picture, with
  // y pointing up. If the visible area starts at (10, 20) in a picture 200 pixels high, this is
  // (-10, -180).
  const Vec2 pixelsToUntrimmedBottomLeft(-visibleArea.X, visibleArea.Y - untrimmedSize.y);
  const Affine uprightToAtlas{.xAxis = {untrimmedSize.x / atlasSize.x, 0},
                              .yAxis = {0, untrimmedSize.y / atlasSize.y},
                              .offset = frameTopLeft + pixelsToUntrimmedBottomLeft / atlasSize};
  // This is exact only if nothing was trimmed. So a sheet must not contain pictures that are both rotated and
  // trimmed.
  const Affine rotatedToAtlas{.xAxis = RotateUv(untrimmedSize.x, 0) / atlasSize,
                              .yAxis = RotateUv(0, untrimmedSize.y) / atlasSize,
                              .offset = frameTopLeft + Vec2(0, visibleArea.X / atlasSize.x)};

  // The visible part as fractions of the untrimmed picture, from its bottom left. With Y = 20 and
  // a height of 150 out of 200, the bottom edge is at 1 - 170 / 200 = 0.15.
  const Rect visibleFraction{visibleArea.X / untrimmedSize.x,
                             1 - (visibleArea.Y + visibleArea.Height) / untrimmedSize.y,
                             visibleArea.Width / untrimmedSize.x, visibleArea.Height / untrimmedSize.y};
  return {.toAtlas = frame.Rotated ? rotatedToAtlas : uprightToAtlas, .content = visibleFraction};
}

}  // namespace Vantorel::Museum
