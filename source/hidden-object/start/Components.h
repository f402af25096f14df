#pragma once

namespace HiddenObject {

// Registers the components of this folder, so that templates can use them.
void RegisterLaunchAndStartScreenComponents();

}  // namespace HiddenObject
