/*
 * Registers a control with its panel, in OnCreate if an id is set, otherwise or on failure in
 * OnStart, which falls back to the node's name and destroys the component if there is still no
 * panel.
 */
#include "ui/UiComponentId.h"

#include "ui/UiElementInstance.h"

namespace Zelbrook::Vtui::inline Definitions {

void UiComponentId::OnCreate() {
  if (!Id.empty()) Register();
}

void UiComponentId::OnStart() {
  if (registered_) return;
  if (Id.empty()) Id = Self().name;
  Register();
  if (!registered_) Destroy();
}

void UiComponentId::Register() {
  if (!ElementInstance) ElementInstance = Self().GetInParents<UiElementInstance>();
  if (!ElementInstance) return;
  ElementInstance->RegisterComponent(*this);
  registered_ = true;
}

}  // namespace Zelbrook::Vtui::inline Definitions
