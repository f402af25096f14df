#pragma once

#include <string>

namespace Tools::DebugAdmin {

// Returns a text for bug reports that describes the state of the level, the player, the program and the
// device.
std::string DescribeGameForBugReport();

}  // namespace Tools::DebugAdmin
