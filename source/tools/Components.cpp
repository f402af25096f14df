#include "tools/Components.h"

#include "engine/scene/Template.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "tools/level-admin/BranchControls.h"
#include "tools/level-admin/DebugAdminSettings.h"
#include "tools/level-admin/DebugVersionUIText.h"
#include "tools/level-admin/InputRow.h"
#include "tools/level-admin/PathAnimatorTester.h"
#include "tools/level-admin/ServiceControls.h"
#include "tools/level-tuning/HuntConfigPanel.h"
#include "tools/level-tuning/SFXConfigPanel.h"

namespace Tools {

void RegisterToolComponents() {
  using namespace DebugAdmin;
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS(
      BranchControls,
      DebugAdminSettings,
      DebugVersionUIText,
      HuntConfigPanel,
      InputRow,
      PathAnimatorTester,
      ServiceControls,
      SFXConfigPanel,
      SFXPicker)
  // clang-format on
}

void OfferTools() {
  HiddenObject::PopUpManager::Instance()->Register(HiddenObject::PopUpKind::AdminDebug, "tools/admin");
}

}  // namespace Tools
