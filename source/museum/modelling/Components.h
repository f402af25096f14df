#pragma once

namespace Vantorel::Modelling {

// Registers this folder's components, so that templates can use them.
void RegisterModellingComponents();

}  // namespace Vantorel::Modelling
