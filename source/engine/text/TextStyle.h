#pragma once

#include <string>

#include "engine/base/Json.h"

namespace Engine {

// What makes letters stand out from what lies behind them. Lengths are parts of the font size. Styles have
// names in the content's "text-styles.json".
struct TextStyle {
  // From the top of capitals to the base line, times the text's own colour.
  Color topColor, bottomColor;

  Color outlineColor{0, 0, 0, 1};
  float outlineWidth = 0;

  Color shadowColor{0, 0, 0, 0};
  Vec2 shadowOffset{0, -0.06f};
  float shadowSoftness = 0.08f;

  // Light around the letters; strength 0 is none and 1 all of it.
  Color glowColor;
  float glowWidth = 0.25f;
  float glowStrength = 0;

  FIELDS(topColor, bottomColor, outlineColor, outlineWidth, shadowColor, shadowOffset, shadowSoftness,
         glowColor, glowWidth, glowStrength)

  // "" is plain.
  static const TextStyle& Get(const std::string& name);
};

}  // namespace Engine
