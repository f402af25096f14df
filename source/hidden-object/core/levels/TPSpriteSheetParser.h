#pragma once

#include <map>
#include <string>

#include "engine/base/Maths.h"

namespace HiddenObject::TPSpriteSheetParser {

// Reads "scene.txt", which lists the pictures in the sprite sheet of a level. Returns their positions by
// name, in pixels from the bottom left corner of the sheet. Throws std::runtime_error if the text is invalid.
std::map<std::string, Engine::Rect> Parse(const std::string& spriteSheetJson);

}  // namespace HiddenObject::TPSpriteSheetParser
