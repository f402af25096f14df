#pragma once

#include "scenes/Colours.h"

namespace ContentBuilder {

// What the surface of a thing feels like.
enum class Skin { Smooth, Metal, Wood, Cloth, Silk, Leather, Paper, Plant, Fur, Feathers, Stone, Glass };

// Paints a clean picture over as the rooms are painted: in strokes that follow its form, in broken colours,
// with dirt in its corners and the texture of its skin.
Paint Patinated(const Paint& clean, Skin skin);

}  // namespace ContentBuilder
