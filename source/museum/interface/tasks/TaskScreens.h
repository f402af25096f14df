/*
 * Declares the call that registers the components of the task screens.
 */
#pragma once

namespace Vantorel::Museum {

void RegisterTaskScreenComponents();

}  // namespace Vantorel::Museum
