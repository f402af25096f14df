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
static void RegisterUsedComponents() {
  REGISTER_COMPONENTS(
      UiComponentId,
      UiConfirmBox,
      UiElementInstance,
      UiEventForwarder,
      UiToast,
      UiVersionNumber,
      UvRawImage,
      VtUserInterface)
}

// The game doesn't use these components. They are kept for code outside this repository.
static void RegisterSpareComponents() {
  REGISTER_COMPONENTS(
      SetVtuiLayer,
      UiAnimationDirector,
      UiElementTester)
}
// clang-format on

void RegisterUiComponents() {
  RegisterUsedComponents();
  RegisterSpareComponents();
}

}  // namespace Zelbrook::Vtui
