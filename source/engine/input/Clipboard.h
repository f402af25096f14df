#pragma once

#include <string>

namespace Engine {

// The system's, which other programs see too.
void SetClipboard(const std::string& text);
std::string Clipboard();

}  // namespace Engine
