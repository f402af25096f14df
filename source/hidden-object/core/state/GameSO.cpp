/*
 * Returns the shared level state to its defaults and ends three player activities for all owners.
 */
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

void GameSO::resetAll() {
  ResetPointsAndChoices();
  HUDVisible = quickSolveOn = false;
  for (PlayerActivityFlag* flag : {&powerupActive, &showingPopUp, &showingPanel}) flag->ClearForAllOwners();
}

}  // namespace HiddenObject
