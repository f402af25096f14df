#pragma once

#include <memory>
#include <string>

#include "engine/render/Sprite.h"

namespace Engine {

// How a surface joins what has been drawn behind it. All but the first heed its opacity.
enum class Blend { Opaque, Alpha, Multiply, Additive };
ENUM_NAMES(Blend, Opaque, Alpha, Multiply, Additive)

enum class Depth {
  Write,    // hides what lies behind it
  Test,     // is hidden by such things, but hides nothing itself
  Prepass,  // for a solid that fades: only its nearest faces show, where the texture is half opaque or more
  Ignore,
};
ENUM_NAMES(Depth, Write, Test, Prepass, Ignore)

enum class Comparison { Disabled, Never, Less, Equal, LessEqual, Greater, NotEqual, GreaterEqual, Always };
ENUM_NAMES(Comparison, Disabled, Never, Less, Equal, LessEqual, Greater, NotEqual, GreaterEqual, Always)

// Draws only where the reference compares so with the pixel's mark, which is 0 at the start of a frame.
struct Stencil {
  int reference = 0;
  Comparison comparison = Comparison::Disabled;
  bool writes = false;  // leaves the reference as the mark wherever it draws
  FIELDS(reference, comparison, writes)
  friend bool operator==(const Stencil&, const Stencil&) = default;
};

// How often a texture repeats across a mesh's coordinates, and where it begins.
struct Tiling {
  Vec2 scale{1, 1}, offset{0, 0};
  FIELDS(scale, offset)
  friend bool operator==(const Tiling&, const Tiling&) = default;
};

// What a mesh's surface looks like. It is read anew in every frame, so change it at will; copy it for a look
// of one's own. Colours, darkness and tilings may differ between things that are drawn in one call.
struct MeshMaterial {
  static constexpr int kOpaqueQueue = 2000, kTransparentQueue = 3000;

  std::string name;
  int mode = 0;  // the game's own number for these settings; drawing takes no notice of it

  // A file in content/shaders/space. "standard" shows the texture. "two-textures" shows the second one above
  // the height `sweep`, which counts like the mesh's v from 0 at the bottom to 1.
  std::string shader = "standard";
  std::shared_ptr<Texture> texture, secondTexture;  // none is white
  Tiling tiling, secondTiling;
  float sweep = 1;

  Color color;
  float darkness = 0;         // at 1 the dim blue of a room without light
  bool lit = false;           // shaded by the Light
  bool soft = false;          // light wraps round it and shines through a little, as with skin and cloth
  bool clipsToFrame = false;  // shows nothing beyond its picture, instead of repeating it
  float cutoff = 0;           // leaves holes where the texture is less opaque than this

  Blend blend = Blend::Opaque;
  Depth depth = Depth::Write;
  Stencil stencil;
  bool drawsColor = true;  // without, it only leaves its depth and stencil marks
  bool twoSided = false;
  // Lower ones are drawn first. Within one queue opaque things come first, then the others from far to near.
  int queue = kOpaqueQueue;

  FIELDS(name, mode, shader, texture, secondTexture, tiling, secondTiling, sweep, color, darkness, lit, soft,
         clipsToFrame, cutoff, blend, depth, stencil, drawsColor, twoSided, queue)

  // By its path in content/materials, without ending. All who load it share it, so copy it before changing
  // it. A missing or broken one is reported and gives what could be read.
  static std::shared_ptr<MeshMaterial> Load(const std::string& path);

  std::shared_ptr<MeshMaterial> Copy() const { return std::make_shared<MeshMaterial>(*this); }

  // Whether one call can draw both.
  bool DrawsLike(const MeshMaterial& other) const;
};

using MaterialRef = std::shared_ptr<MeshMaterial>;

// Which part of a texture stands for the whole picture of a mesh. Both count from the bottom left, 0 to 1.
struct AtlasFrame {
  Affine toAtlas;            // from the mesh's coordinates, after the material's tiling
  Rect content{0, 0, 1, 1};  // the part of the picture that was not trimmed away

  static AtlasFrame Of(const Sprite& sprite);
};

// What may differ from one draw to the next without keeping them from being drawn together.
struct MeshLook {
  Color tint;          // multiplies the material's colour
  float darkness = 0;  // the greater of this and the material's counts
  AtlasFrame frame;
};

// In templates: the path of a material, or one of its own written in place.
template <>
struct JsonCodec<MaterialRef> {
  static void Read(JsonReader& reader, const Json& json, MaterialRef& value);
};

}  // namespace Engine
