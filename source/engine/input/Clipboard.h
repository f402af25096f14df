#pragma once

#include <string>

namespace Engine {

// The operating system's clipboard, which is shared with other programs.
void SetClipboard(const std::string& text);
std::string Clipboard();

}  // namespace Engine
