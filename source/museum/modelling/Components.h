#pragma once

namespace Vantorel::Modelling {

// Registers this folder's components, so that templates (scene objects written as JSON) can contain them.
void RegisterModellingComponents();

}  // namespace Vantorel::Modelling
