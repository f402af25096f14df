#include "hidden-object/level/hud/SettingsButton.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/presentation/popups/PopUpManager.h"

namespace HiddenObject {

using namespace Engine;

void SettingsButton::ShowSettingsPanel() {
  PopUpManager::Instance()->showSettingsPanel();
}

void SettingsButton::OnFrame() {
  const GameSO& game = Shared<GameSO>();
  const bool free = !game.powerupActive;
  if (button->interactable != free) button->SetInteractable(free);
  // The back key belongs to a panel that was open until now.
  const bool isInPlay =
      free && game.playingIsEnabled() && !game.IsHeldStill() && !Shared<TutorialSO>().tutorialOn;
  if (std::exchange(wasInPlay_, isInPlay) && isInPlay && Self().GetWorld().Get<Input>().WentDown(Key::Back))
    ShowSettingsPanel();
}

}  // namespace HiddenObject
