#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"

// Functions of the tray that only call the level's boosters. They are kept for code outside this repository.

namespace HiddenObject {

void GuessItemsPanel::showKeysPowerUp() {
  HOGGame::Instance()->boosters->showPowerUp(PowerUpType::KEYS);
}

void GuessItemsPanel::StopKeysPowerUp() {
  HOGGame::Instance()->boosters->StopPowerUp();
}

}  // namespace HiddenObject
