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

// One component per line, so that two branches that add components cause no merge conflict.
// clang-format off
static void RegisterScreens() {
  REGISTER_COMPONENTS(
      UiConfirmBox,
      UiElementInstance,
      UiToast,
      UiVersionNumber,
      VtUserInterface)
}

static void RegisterPartsOfScreens() {
  REGISTER_COMPONENTS(
      SetVtuiLayer,
      UiAnimationDirector,
      UiComponentId,
      UiElementTester,
      UiEventForwarder,
      UvRawImage)
}
// clang-format on

void RegisterUiComponents() {
  RegisterScreens();
  RegisterPartsOfScreens();
}

}  // namespace Zelbrook::Vtui
