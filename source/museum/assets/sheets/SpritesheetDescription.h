#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/render/MeshMaterial.h"
#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// A rectangle in pixels, measured from the top left corner of the picture.
struct SpriteRect {
  float X = 0, Y = 0, Width = 0, Height = 0;
  FIELDS(X, Y, Width, Height)

  Engine::Rect ToRect() const { return {X, Y, Width, Height}; }
  operator Engine::Rect() const { return ToRect(); }
};

// In JSON, this vector is an object with x and y. The engine's own vectors are arrays.
struct SpriteVector {
  float x = 0, y = 0;
  FIELDS(x, y)
};

// One picture in a sprite sheet.
struct SpriteFrame {
  std::string Filename;  // for an asset, its id in hexadecimal: "0000ABCD.png"
  SpriteRect Frame;      // its place in the sheet; the size is that of the picture before its rotation
  bool Rotated = false;  // by 90 degrees clockwise
  bool Trimmed = false;
  SpriteRect SpriteSourceSize;  // the part of the source picture that was not trimmed
  SpriteVector SourceSize, Pivot;
  FIELDS(Filename, Frame, Rotated, Trimmed, SpriteSourceSize, SourceSize, Pivot)

  std::string FilenameStem() const;
  // Returns the asset id in the file name, or nullopt if the name isn't an id.
  std::optional<Museum::AssetId> AssetId() const;
};

struct SpritesheetMeta {
  std::string Image, Format;
  SpriteVector Size;
  float Scale = 0;
  FIELDS(Image, Format, Size, Scale)
};

// The content of a file "*.ss-json", which describes the sprite sheet in the picture next to it.
struct SpritesheetDescription {
  static constexpr std::string_view kFileExtension = ".ss-json";

  std::vector<SpriteFrame> Frames;
  SpritesheetMeta Meta;
  std::string TextureLocation;
  FIELDS(Frames, Meta, TextureLocation)

  // Accepts a text whose last closing brace is missing. Throws JsonProblem if the text has other errors.
  static SpritesheetDescription FromJson(const std::string& text, const std::string& source);
  // Returns the path of the sheet's picture, for example "rooms/hall.png" for "rooms/hall.ss-json".
  static std::string PicturePath(const std::string& descriptionFile);

  // Returns the texture mapping with which a mesh shows this frame. The mesh's texture coordinates must cover
  // the whole source picture, including the trimmed edges.
  Engine::AtlasFrame ToAtlasFrame(const SpriteFrame& frame) const;

  // Spare: not called by the game, but code outside this repository may use this function.
  const SpriteFrame* TryGetFrame(std::string_view name) const;
};

}  // namespace Vantorel::Museum
