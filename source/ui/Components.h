#pragma once

namespace Zelbrook::Vtui {

// Registers this module's components, so that the JSON templates can create them.
void RegisterUiComponents();

}  // namespace Zelbrook::Vtui
