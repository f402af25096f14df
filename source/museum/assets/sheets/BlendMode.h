#pragma once

#include "engine/base/Fields.h"

namespace Vantorel::Museum {

// The blend mode with which the picture of a piece of furniture is drawn over the picture behind it.
enum class BlendMode { AlphaBlend, Opaque, Multiply, Add };
ENUM_NAMES(BlendMode, AlphaBlend, Opaque, Multiply, Add)

}  // namespace Vantorel::Museum
