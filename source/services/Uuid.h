#pragma once

#include <string>

namespace Services {

// A random one, such as "3f2b8c1e-9a4d-4e7b-8c55-0d6f1a2b3c4d". It draws nothing from the game's own chance.
std::string NewUuid();

}  // namespace Services
