#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"

// What the tray answers to, though the level's boosters do it.

namespace HiddenObject {

void GuessItemsPanel::showKeysPowerUp() {
  HOGGame::Instance()->boosters->showPowerUp(PowerUpType::KEYS);
}

void GuessItemsPanel::StopKeysPowerUp() {
  HOGGame::Instance()->boosters->StopPowerUp();
}

}  // namespace HiddenObject
