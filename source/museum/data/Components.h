#pragma once

namespace Vantorel::Museum {

// Makes this module's components known to templates.
void RegisterDataComponents();

}  // namespace Vantorel::Museum
