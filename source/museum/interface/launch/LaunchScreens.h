/*
 * Declares the one call that registers the launch screens' widgets.
 */
#pragma once

namespace Vantorel::Museum {

void RegisterLaunchScreenComponents();

}  // namespace Vantorel::Museum
