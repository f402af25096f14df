#pragma once

#include <memory>
#include <string>

#include "engine/render/Sprite.h"

namespace Engine {

// The way in which a surface is combined with the pixels behind it. All modes except Opaque use the surface's
// opacity.
enum class Blend { Opaque, Alpha, Multiply, Additive };
ENUM_NAMES(Blend, Opaque, Alpha, Multiply, Additive)

enum class Depth {
  Write,  // hides objects behind it
  Test,   // is hidden by objects in front of it, but hides nothing itself
  // For solid objects that fade. Their depth is written first, where the texture is at least half opaque. So
  // only the nearest surface is visible, and surfaces behind it don't show through.
  Prepass,
  Ignore,
};
ENUM_NAMES(Depth, Write, Test, Prepass, Ignore)

enum class Comparison { Disabled, Never, Less, Equal, LessEqual, Greater, NotEqual, GreaterEqual, Always };
ENUM_NAMES(Comparison, Disabled, Never, Less, Equal, LessEqual, Greater, NotEqual, GreaterEqual, Always)

// A stencil test. A pixel is drawn only if `reference` and the stencil value of the pixel meet the
// comparison. At the start of a frame, all stencil values are 0.
struct Stencil {
  int reference = 0;
  Comparison comparison = Comparison::Disabled;
  bool writes = false;  // sets the stencil value of each drawn pixel to `reference`
  FIELDS(reference, comparison, writes)
  friend bool operator==(const Stencil&, const Stencil&) = default;
};

// The repetition of a texture on a mesh: `scale` is the number of repetitions, and `offset` is the point of
// the texture at which the first repetition starts.
struct Tiling {
  Vec2 scale{1, 1}, offset{0, 0};
  FIELDS(scale, offset)
  friend bool operator==(const Tiling&, const Tiling&) = default;
};

// The appearance of a mesh's surface. Changes are visible in the next frame, on all objects that share the
// material; copy it to change only one of them. Objects whose materials differ only in colour, darkness,
// tiling or texture can often be drawn in one call.
struct MeshMaterial {
  static constexpr int kOpaqueQueue = 2000, kTransparentQueue = 3000;

  std::string name;
  int mode = 0;  // a number for the game's own use; it has no effect on drawing

  // The name of a file in content/shaders/space. "standard" shows the texture. "two-textures" shows
  // secondTexture above the height `sweep`, which is from 0 at the bottom of the mesh to 1 at the top.
  std::string shader = "standard";
  std::shared_ptr<Texture> texture, secondTexture;  // null for plain white
  Tiling tiling, secondTiling;
  float sweep = 1;

  Color color;
  float darkness = 0;  // from 0 to 1; at 1, the surface has the dim blue of a room without light
  bool lit = false;    // if true, the scene's light shades the surface
  // Soft shading for skin and cloth: the light fades gradually towards the side that faces away from it. This
  // has an effect only if `lit` is true.
  bool soft = false;
  bool clipsToFrame = false;  // the texture isn't repeated, and nothing is drawn outside it
  float cutoff = 0;           // nothing is drawn where the texture's opacity is lower than this

  Blend blend = Blend::Opaque;
  Depth depth = Depth::Write;
  Stencil stencil;
  bool drawsColor = true;  // if false, only depth and stencil values are written
  bool twoSided = false;
  // Lower queues are drawn first. Within a queue, opaque objects come first, then the transparent ones from
  // far to near.
  int queue = kOpaqueQueue;

  FIELDS(name, mode, shader, texture, secondTexture, tiling, secondTiling, sweep, color, darkness, lit, soft,
         clipsToFrame, cutoff, blend, depth, stencil, drawsColor, twoSided, queue)

  // Loads a material by its path in content/materials, without the file extension. All callers get the same
  // object, so copy it before you change it. If the file is missing or invalid, this reports an error and
  // returns a material with the fields that could be read.
  static std::shared_ptr<MeshMaterial> Load(const std::string& path);

  std::shared_ptr<MeshMaterial> Copy() const { return std::make_shared<MeshMaterial>(*this); }

  // Returns whether objects with these two materials can be drawn in one call, if they use the same textures.
  bool CanShareDrawCall(const MeshMaterial& other) const;
};

using MaterialRef = std::shared_ptr<MeshMaterial>;

// The part of an atlas texture that contains the picture for a mesh. Coordinates are from (0, 0) at the
// bottom left to (1, 1).
struct AtlasFrame {
  Affine toAtlas;            // from the mesh's texture coordinates, after the material's tiling, to the atlas
  Rect content{0, 0, 1, 1};  // the part of the picture that is in the atlas; transparent edges may be missing

  static AtlasFrame Of(const Sprite& sprite);
};

// Settings that can differ between objects in one draw call.
struct MeshLook {
  Color tint;          // multiplied with the material's colour
  float darkness = 0;  // the higher value of this and the material's darkness is used
  AtlasFrame frame;
};

// In templates, a material is either the path of a file in content/materials or an object with the fields of
// MeshMaterial.
template <>
struct JsonCodec<MaterialRef> {
  static void Read(JsonReader& reader, const Json& json, MaterialRef& value);
};

}  // namespace Engine
