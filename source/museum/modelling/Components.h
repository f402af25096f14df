#pragma once

namespace Vantorel::Modelling {

// Makes this module's components known to templates.
void RegisterModellingComponents();

}  // namespace Vantorel::Modelling
