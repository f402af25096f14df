/*
 * Labels a button with the points factor of its play mode and removes the widget that this mode
 * doesn't need. A tap stores the mode in the game state before the callback runs, so that buttons
 * updated by the callback already see the new selection.
 */
#include "hidden-object/level/spare/PlayModeSelectorButton.h"

#include "engine/canvas/Button.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;

void PlayModeSelectorButton::OnStart() {
  if (playMode == PlayMode::NORMAL) ShowWorth("1x", *modeTxt);
  if (playMode == PlayMode::TEXT) ShowWorth("2x", *iconIMG);
  if (playMode == PlayMode::SHADOW) {
    ShowWorth("1.5x", *modeTxt);
    iconIMG->brightness = 0;
  }
  UpdateBackground();
  Self().Get<Button>()->onClick.Subscribe(*this, &PlayModeSelectorButton::SetPlayMode);
}

void PlayModeSelectorButton::SetPlayMode() {
  audio->playClick(AudioManager::CLICKS::FLASH_LIGHT_OFF);
  gameState.SetPlayMode(playMode);
  CallIfSet(onPlayModeChange);
}

void PlayModeSelectorButton::UpdateBackground() {
  bgFill->brightness = gameState.playMode() == playMode ? 1 : 16;
}

void PlayModeSelectorButton::ShowWorth(const char* factor, Widget& needless) {
  pointsTxt->SetText(fmt::format("{} {}", factor, Localisation::translate("Points")));
  // After this, iconIMG is gone in the mode TEXT, and modeTxt in NORMAL and SHADOW.
  needless.Self().Destroy();
}

}  // namespace HiddenObject
