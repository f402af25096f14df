#include "hidden-object/level/hud/SettingsButton.h"

#include "hidden-object/presentation/popups/PopUpManager.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"
#include "ui/AttentionTurns.h"

namespace HiddenObject {

using namespace Engine;

void SettingsButton::ShowSettingsPanel() {
  PopUpManager::Instance()->showSettingsPanel();
}

void SettingsButton::OnFrame() {
  const bool isEnabled = !game.powerupActive;
  if (button->interactable != isEnabled) button->SetInteractable(isEnabled);
  auto& turns = Zelbrook::Vtui::AttentionTurns::Current();
  const bool isTaught = turns.HandlesBackKey(TutorialStage::Instance()->Self());
  const bool isInPlay = game.playingIsEnabled() && !game.IsLevelPaused();
  if (isEnabled && (isTaught || isInPlay) && turns.ConsumeBackKey()) ShowSettingsPanel();
}

}  // namespace HiddenObject
