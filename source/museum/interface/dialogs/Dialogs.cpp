/*
 * Registers the components of the dialogs folder alone, as a smaller counterpart to
 * RegisterUserInterfaceComponents, whose list contains all these names too. When a dialog
 * component is added, renamed or removed, keep both lists in step.
 */
#include "museum/interface/dialogs/Dialogs.h"

#include "engine/scene/Template.h"
#include "museum/interface/dialogs/MuseumSettings.h"
#include "museum/interface/dialogs/NameDialogs.h"
#include "museum/interface/dialogs/SmallDialogs.h"
#include "museum/interface/dialogs/UiExclusiveToggle.h"
#include "museum/interface/dialogs/UiFeedbackForm.h"
#include "museum/interface/dialogs/UiRewards.h"

namespace Vantorel::Museum {

void RegisterDialogComponents() {
  REGISTER_COMPONENTS(CatNameSetting, PackDownloadSetting, UI_RaysGFX, UiBalanceText, UiCatName,
                      UiExclusiveToggle, UiFeedbackForm, UiGameComplete, UiImageTextPair, UiMessageBox,
                      UiNameEntry, UiRewards, UiScreenButton, UiWaitingController)
}

}  // namespace Vantorel::Museum
