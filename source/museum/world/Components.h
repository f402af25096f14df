#pragma once

namespace Vantorel::Museum {

// Registers this folder's components, so that templates (scene objects written as JSON) can contain them.
void RegisterWorldComponents();

}  // namespace Vantorel::Museum
