/*
 * Writes the level as players count it: index 4 appears as number 5.
 */
#include "hidden-object/level/panels/widgets/LevelLock.h"

namespace HiddenObject {

void LevelLock::Show(int unlockLevel) {
  txt->SetText(fmt::format("{} {}", Localisation::translate("Level"), unlockLevel + 1));
  Self().SetActive(true);
}

}  // namespace HiddenObject
