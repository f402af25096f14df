#include "hidden-object/level/hud/SettingsButton.h"

#include "hidden-object/presentation/popups/PopUpManager.h"
#include "ui/Turns.h"

namespace HiddenObject {

using namespace Engine;

void SettingsButton::ShowSettingsPanel() {
  PopUpManager::Instance()->showSettingsPanel();
}

void SettingsButton::OnFrame() {
  const bool free = !game.powerupActive;
  if (button->interactable != free) button->SetInteractable(free);
  const bool isInPlay = free && game.playingIsEnabled() && !game.IsHeldStill() && !lessonState.tutorialOn;
  if (isInPlay && Zelbrook::Vtui::Turns::Current().HearBackKey()) ShowSettingsPanel();
}

}  // namespace HiddenObject
