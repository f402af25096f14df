#pragma once

namespace Services {

// Makes the services' components known to templates.
void RegisterServiceComponents();

}  // namespace Services
