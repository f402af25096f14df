#pragma once

namespace Engine {

// Returns the version of the game, such as "0.1.0". It is set in the project's main CMakeLists.txt.
const char* AppVersion();

}  // namespace Engine
