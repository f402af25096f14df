#include "ui/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "ui/UiComponentId.h"
#include "ui/UiConfirmBox.h"
#include "ui/UiEventForwarder.h"
#include "ui/UiToast.h"
#include "ui/UiVersionNumber.h"
#include "ui/UvRawImage.h"
#include "ui/VtUserInterface.h"
#include "ui/spare/SetVtuiLayer.h"
#include "ui/spare/UiAnimationDirector.h"
#include "ui/spare/UiElementTester.h"

namespace Zelbrook::Vtui {

using Utils::UvRawImage;

// In these lists, each component has its own line, so that parallel additions don't cause merge conflicts.
// clang-format off
static void RegisterScreenSystem() {
  REGISTER_COMPONENTS(
      UiComponentId,
      UiElementInstance,
      UiEventForwarder,
      UvRawImage,
      VtUserInterface)
}

static void RegisterReadyMadeScreens() {
  REGISTER_COMPONENTS(
      UiConfirmBox,
      UiToast,
      UiVersionNumber)
}

static void RegisterSpareComponents() {
  REGISTER_COMPONENTS(
      SetVtuiLayer,
      UiAnimationDirector,
      UiElementTester)
}
// clang-format on

void RegisterUiComponents() {
  RegisterScreenSystem();
  RegisterReadyMadeScreens();
  RegisterSpareComponents();
}

}  // namespace Zelbrook::Vtui
