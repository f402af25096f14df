#pragma once

#include "engine/render/MeshMaterial.h"
#include "museum/assets/sheets/BlendMode.h"

namespace Vantorel::Museum {

// The ways in which the museum's meshes are drawn.
enum class RenderingMode { Opaque, Furniture, OpaqueFade, FurnitureFade, Multiply, Additive, AlphaAdditive };
ENUM_NAMES(RenderingMode, Opaque, Furniture, OpaqueFade, FurnitureFade, Multiply, Additive, AlphaAdditive)

// Sets the material's blending, depth test, clipping and place in the draw order. `drawOrderAdjustment` is
// added to this place.
void SetRenderingMode(Engine::MeshMaterial& material, RenderingMode newMode, int drawOrderAdjustment = 0);
RenderingMode GetRenderingMode(const Engine::MeshMaterial& material);
RenderingMode RenderingModeFor(BlendMode blend);

}  // namespace Vantorel::Museum
