#pragma once

namespace Engine {

// The app's version, such as "0.1.0", as the project's CMakeLists.txt has it.
const char* AppVersion();

}  // namespace Engine
