#pragma once

#include <filesystem>

#include "pictures/Picture.h"

namespace ContentBuilder {

// The size of the pictures in the emoji font.
constexpr Size emojiSize{136, 128};

const std::filesystem::path& EmojiFontFile();

// Returns the picture of an emoji from the game's colour font.
Picture PaintEmoji(char32_t character);

// Returns the first character of a UTF-8 text.
char32_t FirstCharacter(const std::string& text);

}  // namespace ContentBuilder
