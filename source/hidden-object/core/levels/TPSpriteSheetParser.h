#pragma once

#include <map>
#include <string>

#include "engine/base/Maths.h"

namespace HiddenObject::TPSpriteSheetParser {

// The frames of "scene.txt" by name, in pixels from the sheet's bottom left. Throws std::runtime_error.
std::map<std::string, Engine::Rect> Parse(const std::string& text);

}  // namespace HiddenObject::TPSpriteSheetParser
