#pragma once

#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/render/MeshMaterial.h"
#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// Pixels from the top left.
struct SpriteRect {
  float X = 0, Y = 0, Width = 0, Height = 0;
  FIELDS(X, Y, Width, Height)

  Engine::Rect ToRect() const { return {X, Y, Width, Height}; }
  operator Engine::Rect() const { return ToRect(); }
};

// Written as an object, unlike the engine's vectors.
struct SpriteVector {
  float x = 0, y = 0;
  FIELDS(x, y)
};

// One picture in an atlas.
struct SpriteFrame {
  std::string Filename;  // that of an asset is its id in hexadecimal: "0000ABCD.png"
  SpriteRect Frame;      // where it lies, with its own width and height even when it is turned
  bool Rotated = false;  // by a quarter, clockwise
  bool Trimmed = false;
  SpriteRect SpriteSourceSize;  // what is left of the source picture
  SpriteVector SourceSize, Pivot;
  FIELDS(Filename, Frame, Rotated, Trimmed, SpriteSourceSize, SourceSize, Pivot)

  std::string Stem() const;
  // None unless its name is one.
  std::optional<Museum::AssetId> AssetId() const;
};

struct SpritesheetMeta {
  std::string Image, Format;
  SpriteVector Size;
  float Scale = 0;
  FIELDS(Image, Format, Size, Scale)
};

// What a file "*.ss-json" says of the atlas beside it.
struct SheetDescription {
  static constexpr std::string_view kEnding = ".ss-json";

  std::vector<SpriteFrame> Frames;
  SpritesheetMeta Meta;
  std::string TextureLocation;
  FIELDS(Frames, Meta, TextureLocation)

  // A text that has lost its last brace is still read. Throws JsonProblem for any other damage.
  static SheetDescription FromJson(const std::string& text, const std::string& source);
  // "rooms/hall.png" for "rooms/hall.ss-json".
  static std::string PictureBeside(const std::string& descriptionFile);

  // What a draw needs to show that frame on a mesh whose coordinates cover the whole source picture.
  Engine::AtlasFrame MapFrame(const SpriteFrame& frame) const;

  // Spare: nothing calls these at present.
  const SpriteFrame* TryGetFrame(std::string_view name) const;
};

}  // namespace Vantorel::Museum
