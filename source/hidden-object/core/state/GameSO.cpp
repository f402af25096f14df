#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

void GameSO::resetAll() {
  ResetAllAttempts();
  HUDVisible = quickSolveOn = false;
  for (PlayerActivityFlag* flag : {&powerupActive, &showingPopUp, &showingPanel}) flag->ClearForAll();
}

}  // namespace HiddenObject
