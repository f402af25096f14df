#pragma once

#include <string>

namespace Tools::DebugAdmin {

// The state of level, player, program and device as text, to go with the report of a fault.
std::string GameInformation();

}  // namespace Tools::DebugAdmin
