#pragma once

namespace HiddenObject {

// Reads from the configuration which levels start tutorials or unlock features, and copies these level
// numbers to RenovationGameApi::Timeline(). There, the museum can read them, too.
void initTimeline();

}  // namespace HiddenObject
