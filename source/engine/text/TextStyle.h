#pragma once

#include <string>

#include "engine/base/Json.h"

namespace Engine {

// The appearance of a text: colours, outline, shadow and glow. Lengths are fractions of the font size. The
// file content/text-styles.json defines the styles and their names.
struct TextStyle {
  // A gradient from the top of the capitals to the baseline. It is multiplied with the colour of the text.
  Color topColor, bottomColor;

  Color outlineColor{0, 0, 0, 1};
  float outlineWidth = 0;

  Color shadowColor{0, 0, 0, 0};
  Vec2 shadowOffset{0, -0.06f};
  float shadowSoftness = 0.08f;

  // A glow around the letters. Its strength is from 0 (no glow) to 1.
  Color glowColor;
  float glowWidth = 0.25f;
  float glowStrength = 0;

  FIELDS(topColor, bottomColor, outlineColor, outlineWidth, shadowColor, shadowOffset, shadowSoftness,
         glowColor, glowWidth, glowStrength)

  // Returns the style with this name. The name "" stands for plain text without effects.
  static const TextStyle& Get(const std::string& name);
};

}  // namespace Engine
