#pragma once

namespace HiddenObject {

// Registers this module's components, so that templates can use them by name.
void RegisterPresentationComponents();

}  // namespace HiddenObject
