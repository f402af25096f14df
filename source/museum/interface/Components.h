#pragma once

namespace Vantorel::Museum {

// Registers this module's components, so that the JSON templates can create them.
void RegisterUserInterfaceComponents();

}  // namespace Vantorel::Museum
