#include "hidden-object/level/hud/SettingsButton.h"

#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "ui/Turns.h"

namespace HiddenObject {

using namespace Engine;

void SettingsButton::ShowSettingsPanel() {
  PopUpManager::Instance()->showSettingsPanel();
}

void SettingsButton::OnFrame() {
  const GameSO& game = Shared<GameSO>();
  const bool free = !game.powerupActive;
  if (button->interactable != free) button->SetInteractable(free);
  const bool isInPlay =
      free && game.playingIsEnabled() && !game.IsHeldStill() && !Shared<TutorialSO>().tutorialOn;
  if (isInPlay && Zelbrook::Vtui::Turns::Current().HearBackKey()) ShowSettingsPanel();
}

}  // namespace HiddenObject
