#pragma once

namespace HiddenObject {

// The reward screens and the wheel.
void RegisterRewardComponents();

}  // namespace HiddenObject
