/*
 * Chooses the button's translated label: HOME ignores the result of the level, while PLAY offers
 * to continue after a success and to retry otherwise.
 */
#include "hidden-object/level/panels/widgets/LevelCompleteButton.h"

#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

void LevelCompleteButton::render(TYPE buttonType, bool isLevelComplete) {
  if (buttonType == TYPE::HOME) return SetText(Localisation::translate("Home"));
  SetText(isLevelComplete ? Localisation::translate("Continue") : Localisation::translate("Try Again"));
}

void LevelCompleteButton::ShowInactive() {
  btn->SetInteractable(false);
}

}  // namespace HiddenObject
