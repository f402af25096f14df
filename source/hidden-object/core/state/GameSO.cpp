#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

void GameSO::resetAll() {
  ResetAllAttempts();
  HUDVisible = quickSolveOn = false;
  for (AttentionHold* hold : {&powerupActive, &showingPopUp, &showingPanel}) hold->ReleaseForAllHolders();
}

}  // namespace HiddenObject
