#pragma once

#include <filesystem>

#include "pictures/Picture.h"

namespace ContentBuilder {

// The size in which the emoji font holds its pictures.
constexpr Size glyphSize{136, 128};

const std::filesystem::path& EmojiFontFile();

// Paints one emoji from the game's colour font.
Picture PaintGlyph(char32_t character);

// The character that a text in UTF-8 begins with.
char32_t FirstCharacter(const std::string& text);

}  // namespace ContentBuilder
