#pragma once

#include <string>

namespace Services {

// Returns a random identifier, such as "3f2b8c1e-9a4d-4e7b-8c55-0d6f1a2b3c4d". It uses its own random
// generator, so it doesn't change the random numbers of the game.
std::string NewUuid();

}  // namespace Services
