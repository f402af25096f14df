#pragma once

namespace HiddenObject {

// Registers the components of the reward screens and of the wheel of prizes, so that templates can use them.
void RegisterRewardComponents();

}  // namespace HiddenObject
