/*
 * Makes the component classes of the developer tools known to the engine in a single call. The
 * classes come from several folders and namespaces, so a new one needs both its header among the
 * includes and its name in the list below.
 */
#include "tools/Components.h"

#include "engine/scene/Template.h"
#include "tools/content-bridge/StructureRenderer.h"
#include "tools/content-bridge/ToolingExporter.h"
#include "tools/content-bridge/WaypointRenderer.h"
#include "tools/content-bridge/WebBasedTooling.h"
#include "tools/content-bridge/WebToolingAutoScaler.h"
#include "tools/level-admin/BranchControls.h"
#include "tools/level-admin/DebugAdminSettings.h"
#include "tools/level-admin/DebugVersionUIText.h"
#include "tools/level-admin/InputRow.h"
#include "tools/level-admin/PathAnimatorTester.h"
#include "tools/level-admin/ServiceControls.h"
#include "tools/level-tuning/HuntConfigPanel.h"
#include "tools/level-tuning/SFXConfigPanel.h"
#include "tools/museum-debug/UiDebugPanel.h"
#include "tools/museum-debug/UiDebugPanelOpenButton.h"
#include "tools/museum-debug/UiObjectTestingBottomBar.h"
#include "tools/playtest/GameServerTest.h"
#include "tools/playtest/Playtesting.h"
#include "tools/playtest/Probes.h"

namespace Tools {

// The using directives let the list contain bare class names. Two classes with the same name in
// different namespaces can therefore make an entry ambiguous, and then it needs another solution
// than a bare name. The names are sorted without regard to upper and lower case, which is why
// ServiceControls stands before SFXConfigPanel.
void RegisterDeveloperToolComponents() {
  using namespace DebugAdmin;
  using namespace Playtesting;
  using namespace Probes;
  using namespace Remote;
  using namespace Ui_Elements;
  using namespace Vantorel::Tooling;
  // One name per line, so that additions on two branches don't conflict.
  // clang-format off
  REGISTER_COMPONENTS(
      BranchControls,
      DebugAdminSettings,
      DebugVersionUIText,
      FreeCurrencyButton,
      GameServerTest,
      HuntConfigPanel,
      InputRow,
      OnDisableDemo,
      PathAnimatorTester,
      PositionAndScaleTester,
      ServiceControls,
      SFXConfigPanel,
      SFXPicker,
      SpritesheetStreamTest1,
      SpritesheetStreamTest2,
      SpritesheetStreamTestCam,
      StructureRenderer,
      TaskInformation,
      TaskIterator,
      Test,
      TestSaveLoad,
      TimescaleControl,
      ToolingExporter,
      UiDebugBalanceFieldController,
      UiDebugPanel,
      UiDebugPanelOpenButton,
      UiDebugTaskSelectorFieldController,
      UiGameSpeedController,
      UiObjectTestingBottomBar,
      WaypointRenderer,
      WebBasedTooling,
      WebToolingAutoScaler)
  // clang-format on
}

}  // namespace Tools
