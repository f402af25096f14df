/*
 * Declares the one function that registers the side screens' components.
 */
#pragma once

namespace Vantorel::Museum {

void RegisterSideScreenComponents();

}  // namespace Vantorel::Museum
