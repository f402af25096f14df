#pragma once

#ifdef QUORVANE_DEVELOPMENT

#include "hidden-object/core/levels/DeveloperActions.h"

// Those that need a level.
namespace HiddenObject::DeveloperActions {

// Wins the level that is running, if there is one.
void ShowLevelComplete();

}  // namespace HiddenObject::DeveloperActions

#endif
