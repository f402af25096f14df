#pragma once

namespace HiddenObject {

// Fills the bridge's timeline from the configuration.
void initTimeline();

}  // namespace HiddenObject
