#pragma once

namespace HiddenObject {

// Registers the components of this folder, so that templates can contain them.
void RegisterCoreComponents();

}  // namespace HiddenObject
