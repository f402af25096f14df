#include "tools/Components.h"

#include "engine/scene/Template.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "museum/data/MetagameSettings.h"
#include "tools/content-bridge/WaypointRenderer.h"
#include "tools/content-bridge/WebBasedTooling.h"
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
  using namespace Vantorel::Tooling;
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
      SFXPicker,
      WaypointRenderer,
      WebBasedTooling)
  // clang-format on
}

void OfferTools() {
  HiddenObject::PopUpManager::Instance()->Register(HiddenObject::PopUpKind::AdminDebug, "tools/admin");
  if (Vantorel::Museum::MetagameSettings::Current().WebToolingMode)
    Engine::Template::Load("tools/web-tooling")->Copy(Engine::World::Current().Root());
}

}  // namespace Tools
