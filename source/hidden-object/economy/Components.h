#pragma once

namespace HiddenObject {

// Makes this module's components known to templates.
void RegisterEconomyComponents();

}  // namespace HiddenObject
