/*
 * Parses the description of a sprite sheet and computes where its pictures lie in the atlas.
 * FromJson refuses an atlas without a positive size, because ToAtlasFrame divides by it. The JSON
 * counts pixels downwards from the top left corner, whereas the texture coordinates used here run
 * upwards, so y values are flipped on the way.
 */
#include "museum/assets/sheets/SpritesheetDescription.h"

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

Vec2 TopLeftInAtlas(const SpriteFrame& frame, Vec2 atlasSize) {
  // In an atlas of 256 x 128 pixels, a frame at (64, 32) starts at (0.25, 0.75).
  return {frame.Frame.X / atlasSize.x, 1 - frame.Frame.Y / atlasSize.y};
}

// Each of the next two functions returns a transform. It converts texture coordinates of the original
// picture, before its edges were trimmed, into texture coordinates of the atlas.

Affine PlaceOfUprightPicture(const SpriteFrame& frame, Vec2 atlasSize) {
  const Vec2 pictureSize(frame.SourceSize.x, frame.SourceSize.y);
  const SpriteRect& untrimmedArea = frame.SpriteSourceSize;
  // A picture 80 pixels high with 10 pixels trimmed at the left and 5 at the top gives (-10, -75):
  // its bottom left corner lies 10 pixels left of the frame's corner and 75 below it.
  const Vec2 pixelsToBottomLeftOfPicture(-untrimmedArea.X, untrimmedArea.Y - pictureSize.y);
  return {.xAxis = {pictureSize.x / atlasSize.x, 0},
          .yAxis = {0, pictureSize.y / atlasSize.y},
          .offset = TopLeftInAtlas(frame, atlasSize) + pixelsToBottomLeftOfPicture / atlasSize};
}

// Sprite sheets must not contain pictures that are both rotated and trimmed. This function could return a
// wrong position for them, because it ignores trimming at the bottom edge.
Affine PlaceOfRotatedPicture(const SpriteFrame& frame, Vec2 atlasSize) {
  const Vec2 trimmedAtLeft(0, frame.SpriteSourceSize.X / atlasSize.x);
  // After the clockwise turn, the picture's u axis points down in the atlas and its v axis points
  // right.
  return {.xAxis = RotateUv(frame.SourceSize.x, 0) / atlasSize,
          .yAxis = RotateUv(0, frame.SourceSize.y) / atlasSize,
          .offset = TopLeftInAtlas(frame, atlasSize) + trimmedAtLeft};
}

}  // namespace

std::string SpriteFrame::FilenameStem() const {
  return std::filesystem::path(Filename).stem().string();
}

std::optional<Museum::AssetId> SpriteFrame::AssetId() const {
  std::string digits, more;
  // A second word in the name, as in "0000ABCD 2", ends up in `more` and rules out an id.
  // "0000ABCD" alone gives 43981.
  std::istringstream(FilenameStem()) >> digits >> more;
  uint32_t id = 0;
  const char* end = digits.data() + digits.size();
  const auto [stop, error] = std::from_chars(digits.data(), end, id, 16);
  if (error != std::errc() || stop != end || !more.empty()) return std::nullopt;
  return Museum::AssetId(static_cast<int>(id));
}

SpritesheetDescription SpritesheetDescription::FromJson(const std::string& text, const std::string& source) {
  SpritesheetDescription description;
  JsonReader reader(source);
  JsonCodec<SpritesheetDescription>::Read(reader, ParseLeniently(text), description);
  const SpriteVector size = description.Meta.Size;
  if (!(size.x > 0 && size.y > 0)) throw JsonProblem("the atlas has no size");
  return description;
}

std::string SpritesheetDescription::PicturePath(const std::string& descriptionFile) {
  return std::filesystem::path(descriptionFile).replace_extension(".png").generic_string();
}

const SpriteFrame* SpritesheetDescription::TryGetFrame(std::string_view name) const {
  // Of several frames with this name, the first is found. The pointer leads into Frames and
  // becomes invalid when that vector moves its elements.
  const auto found = std::ranges::find(Frames, name, &SpriteFrame::Filename);
  return found != Frames.end() ? &*found : nullptr;
}

AtlasFrame SpritesheetDescription::ToAtlasFrame(const SpriteFrame& frame) const {
  const Vec2 atlasSize(Meta.Size.x, Meta.Size.y), pictureSize(frame.SourceSize.x, frame.SourceSize.y);
  const SpriteRect& untrimmedArea = frame.SpriteSourceSize;
  // For a source of 100 x 80 pixels and an untrimmed area at (10, 5) of 60 x 40 pixels, this is
  // (0.1, 0.4375, 0.6, 0.5).
  const Rect untrimmedFraction{untrimmedArea.X / pictureSize.x,
                               1 - (untrimmedArea.Y + untrimmedArea.Height) / pictureSize.y,
                               untrimmedArea.Width / pictureSize.x, untrimmedArea.Height / pictureSize.y};
  return {.toAtlas = frame.Rotated ? PlaceOfRotatedPicture(frame, atlasSize)
                                   : PlaceOfUprightPicture(frame, atlasSize),
          .content = untrimmedFraction};
}

}  // namespace Vantorel::Museum
