#pragma once

namespace Services {

// Registers the components of this folder, so that templates can contain them.
void RegisterServiceComponents();

}  // namespace Services
