#pragma once

namespace HiddenObject {

// Reads from the configuration which levels start tutorials or unlock features, and copies these level
// numbers to RenovationGameApi::Timeline(), where the museum can read them, too. If the Christmas levels are
// switched on, the tutorials for keys, flashlight and scanner have fixed level numbers.
void initTimeline();

}  // namespace HiddenObject
