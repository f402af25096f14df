#pragma once

#include "pictures/Picture.h"

namespace ContentBuilder {

// The size in which the emoji font holds its pictures.
constexpr Size glyphSize{136, 128};

extern const char* const emojiFont;

// Paints one emoji from the system's colour font.
Picture PaintGlyph(char32_t character);

// The character that a text in UTF-8 begins with.
char32_t FirstCharacter(const std::string& text);

}  // namespace ContentBuilder
