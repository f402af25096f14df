#pragma once

namespace Vantorel::Museum {

// Makes this module's components known to templates.
void RegisterWorldComponents();

}  // namespace Vantorel::Museum
