/*
 * Checks the state of the level once per frame, disables the button while a booster runs, and lets
 * the back key open the same panel as the button.
 */
#include "hidden-object/level/hud/SettingsButton.h"

#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"
#include "ui/PlayerActivityStack.h"

namespace HiddenObject {

using namespace Engine;

void SettingsButton::ShowSettingsPanel() {
  PopUpManager::Instance()->showSettingsPanel();
}

void SettingsButton::OnFrame() {
  const bool isEnabled = !gameState.powerupActive;
  if (button->interactable != isEnabled) button->SetInteractable(isEnabled);
  auto& activities = Zelbrook::Vtui::PlayerActivityStack::Current();
  const bool isTaught = activities.IsBackKeyHandledBy(TutorialStage::Instance()->Self());
  const bool isInPlay = gameState.playingIsEnabled() && !gameState.IsLevelPaused();
  // ConsumeBackKey() comes last in the condition, so the button takes the key press only when the
  // panel will really open.
  if (isEnabled && (isTaught || isInPlay) && activities.ConsumeBackKey()) ShowSettingsPanel();
}

}  // namespace HiddenObject
