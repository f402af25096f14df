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

void RegisterUiComponents() {
  // One component per line, so that two branches that add components cause no merge conflict.
  // clang-format off
  REGISTER_COMPONENTS(
      SetVtuiLayer,
      UiAnimationDirector,
      UiComponentId,
      UiConfirmBox,
      UiElementInstance,
      UiElementTester,
      UiEventForwarder,
      UiToast,
      UiVersionNumber,
      UvRawImage,
      VtUserInterface)
  // clang-format on
}

}  // namespace Zelbrook::Vtui
