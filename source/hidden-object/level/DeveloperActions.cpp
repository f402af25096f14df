/*
 * Passes a developer's command on to the running HOGGame, which does the actual work.
 */
#include "hidden-object/level/DeveloperActions.h"

#ifdef QUORVANE_DEVELOPMENT

#include "hidden-object/level/HOGGame.h"

namespace HiddenObject::DeveloperActions {

void ShowLevelComplete() {
  if (HOGGame* game = HOGGame::Instance()) game->showLevelCompletePanel();
}

}  // namespace HiddenObject::DeveloperActions

#endif
