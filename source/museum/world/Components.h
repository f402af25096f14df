#pragma once

namespace Vantorel::Museum {

// Registers this folder's components, so that templates can use them.
void RegisterWorldComponents();

}  // namespace Vantorel::Museum
