/*
 * Turns a rendering mode into the draw settings of a material by means of the table kModes. The
 * mode itself is stored in the material as a number, which GetRenderingMode casts back.
 */
#include "museum/assets/sheets/RenderingMode.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr int kFurnitureQueue = 3050;

struct ModeSettings {
  RenderingMode mode;
  Blend blend;
  Depth depth;
  bool clipsToFrame;
  int queue;
};

// A new mode needs a row here. Without one, SetRenderingMode stores the mode but leaves the
// blending, depth, clipping and queue as they were.
constexpr ModeSettings kModes[] = {
    {RenderingMode::Opaque, Blend::Opaque, Depth::Write, false, MeshMaterial::kOpaqueQueue},
    {RenderingMode::Furniture, Blend::Alpha, Depth::Test, true, kFurnitureQueue},
    {RenderingMode::OpaqueFade, Blend::Alpha, Depth::Prepass, false, kFurnitureQueue + 1},
    {RenderingMode::FurnitureFade, Blend::Alpha, Depth::Prepass, true, kFurnitureQueue},
    {RenderingMode::Multiply, Blend::Multiply, Depth::Test, true, kFurnitureQueue},
    {RenderingMode::Additive, Blend::Additive, Depth::Test, true, kFurnitureQueue},
    {RenderingMode::AlphaAdditive, Blend::Additive, Depth::Test, true, kFurnitureQueue},
};

}  // namespace

void SetRenderingMode(MeshMaterial& material, RenderingMode newMode, int drawOrderAdjustment) {
  material.mode = static_cast<int>(newMode);
  const auto* settings = std::ranges::find(kModes, newMode, &ModeSettings::mode);
  if (settings == std::end(kModes)) return;
  material.blend = settings->blend;
  material.depth = settings->depth;
  material.clipsToFrame = settings->clipsToFrame;
  // For example, OpaqueFade with an adjustment of 5 gets the queue 3050 + 1 + 5 = 3056.
  material.queue = settings->queue + drawOrderAdjustment;
}

// BlendMode::Opaque gives the same result as AlphaBlend, namely Furniture, which blends by alpha.
RenderingMode RenderingModeFor(BlendMode blend) {
  if (blend == BlendMode::Add) return RenderingMode::Additive;
  return blend == BlendMode::Multiply ? RenderingMode::Multiply : RenderingMode::Furniture;
}

RenderingMode GetRenderingMode(const MeshMaterial& material) {
  return static_cast<RenderingMode>(material.mode);
}

}  // namespace Vantorel::Museum
