#pragma once

#ifdef QUORVANE_DEVELOPMENT

#include "hidden-object/core/levels/DeveloperActions.h"

// Functions for developer tools. The functions in this file only work while a level is running.
namespace HiddenObject::DeveloperActions {

// Finishes the running level with all items found. Does nothing if no level is running.
void ShowLevelComplete();

}  // namespace HiddenObject::DeveloperActions

#endif
