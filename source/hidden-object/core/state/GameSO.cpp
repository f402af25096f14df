#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

void GameSO::resetAll() {
  ResetAllAttempts();
  HUDVisible = quickSolveOn = false;
  for (ActivityFlag* hold : {&powerupActive, &showingPopUp, &showingPanel}) hold->ReleaseForAllOwners();
}

}  // namespace HiddenObject
