#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/base/Maths.h"

namespace Engine {

class MeshList;
class PixelEffects;
class Texture;
struct Material;

// A colour with 8 bits per channel, which is the format for the graphics card.
struct PackedColor {
  uint8_t r = 255, g = 255, b = 255, a = 255;

  PackedColor() = default;
  PackedColor(const Color& color) : r(Pack(color.r)), g(Pack(color.g)), b(Pack(color.b)), a(Pack(color.a)) {}

  friend bool operator==(const PackedColor&, const PackedColor&) = default;
  friend PackedColor operator*(const PackedColor& x, const PackedColor& y) {
    PackedColor product;
    if (y == product) return x;  // most colours are white, which changes nothing
    product.r = MultiplyFractions(x.r, y.r);
    product.g = MultiplyFractions(x.g, y.g);
    product.b = MultiplyFractions(x.b, y.b);
    product.a = MultiplyFractions(x.a, y.a);
    return product;
  }

 private:
  static uint8_t MultiplyFractions(unsigned x, unsigned y) {
    return static_cast<uint8_t>((x * y + 127) / 255);
  }
  static uint8_t Pack(float channel) {
    return static_cast<uint8_t>(std::nearbyint(std::clamp(channel, 0.f, 1.f) * 255));
  }
};

struct Vertex {
  Vec2 position;
  Vec2 uv;  // measured from the top left of the texture
  PackedColor color;
};

// The order of the corners is bottom left, top left, top right, bottom right. For a triangle, two corners are
// equal.
struct Quad {
  std::array<Vertex, 4> corners;

  static Quad Of(const Rect& rect, const Rect& uv, const PackedColor& color);
};
using QuadList = std::vector<Quad>;

struct GraphicRenderState {
  const Texture* texture;
  const Material* material;
  Rect clip;
  const PixelEffects* effects = nullptr;
  friend bool operator==(const GraphicRenderState&, const GraphicRenderState&) = default;
};

struct QuadDrawCall {
  GraphicRenderState look;
  size_t firstQuad, quadCount;
};

// Collects the quads of all graphics in their order, and combines them into as few draw calls as possible. A
// graphic can join an earlier call with the same texture, material, clipping and effects, if it doesn't
// overlap anything that is drawn after that call.
class DrawList {
 public:
  using Look = GraphicRenderState;
  using Call = QuadDrawCall;

  // Clears the list. `sceneBehindCanvases` is the 3D scene that is drawn behind the quads, or null.
  void Begin(Vec2 screenSize, const MeshList* sceneBehindCanvases = nullptr);
  // Adds a graphic. `quads` must exist until BuildDrawCalls, because the list doesn't copy them before.
  void Add(const Look& look, std::span<const Quad> quads, const Rect& bounds);
  void BuildDrawCalls();

  Vec2 ScreenSize() const { return screenSize_; }
  const MeshList* SceneBehindCanvases() const { return sceneBehindCanvases_; }
  const std::vector<Quad>& Quads() const { return quads_; }
  const std::vector<Call>& Calls() const { return calls_; }

 private:
  struct AddedGraphic;
  static constexpr int kNoGraphic = -1;
  struct Batch;
  struct ScreenBounds;
  struct Cell;
  struct GridCellRange;

  GridCellRange CellsOverlapping(const ScreenBounds& graphicBounds) const;
  int FindBatch(const Look& look, const ScreenBounds& graphicBounds, const GridCellRange& cells) const;
  void AppendToBatch(Batch& batch, std::span<const Quad> quads);
  void AddToOverlapGrid(const GridCellRange& cells, const ScreenBounds& graphicBounds, int batch);
  // Returns whether this area overlaps a graphic of a later batch. A graphic with this area can then not be
  // added to `batch`, because it would be drawn too early.
  bool OverlapsGraphicOfLaterBatch(int batch, const ScreenBounds& graphicBounds,
                                   const GridCellRange& cells) const;

  struct AddedGraphic {
    std::span<const Quad> quads;
    int nextInBatch;  // the index of the next graphic in the same batch
  };
  struct Batch {
    Look look;
    int firstGraphic, lastGraphic;
    size_t quadCount;
  };
  // The bounding box of a graphic.
  struct ScreenBounds {
    float left, bottom, right, top;
  };
  // A cell of a grid over the screen, with the graphics that overlap it. The grid makes it faster to find
  // graphics that overlap each other.
  struct Cell {
    struct Entry {
      ScreenBounds graphicBounds;
      int batch;
    };
    std::vector<Entry> entries;
    int lastBatch = -1;
  };
  struct GridCellRange {
    int left, bottom, right, top;
  };

  static constexpr int kGrid = 16;
  const MeshList* sceneBehindCanvases_ = nullptr;
  Vec2 screenSize_{1, 1}, cellsPerPixel_{1, 1};
  std::array<Cell, kGrid * kGrid> cells_;
  std::vector<AddedGraphic> graphics_;
  std::vector<Batch> batches_;
  std::vector<Quad> quads_;
  std::vector<Call> calls_;
};

}  // namespace Engine
