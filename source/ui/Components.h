#pragma once

namespace Zelbrook::Vtui {

// Makes this module's components known to templates.
void RegisterUiComponents();

}  // namespace Zelbrook::Vtui
