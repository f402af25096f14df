#pragma once

namespace HiddenObject {

// Copies from the configuration to the bridge at which levels tutorials are shown and features become
// available.
void initTimeline();

}  // namespace HiddenObject
