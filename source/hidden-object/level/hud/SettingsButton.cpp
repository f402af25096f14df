#include "hidden-object/level/hud/SettingsButton.h"

#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/popups/PopUpManager.h"

namespace HiddenObject {

using namespace Engine;

void SettingsButton::ShowSettingsPanel() {
  PopUpManager::Instance()->showSettingsPanel();
}

void SettingsButton::OnFrame() {
  const bool free = !Shared<GameSO>().powerupActive;
  if (button->interactable != free) button->SetInteractable(free);
}

}  // namespace HiddenObject
