/*
 * Writes the app's version with a leading "v" each time the element handles an intent.
 */
#include "ui/UiVersionNumber.h"

#include "engine/application/Version.h"

namespace Zelbrook::Vtui::inline CoreElements {

void UiVersionNumber::HandleIntent(const UiIntentRef&) {
  VersionText->SetText(std::string("v") + Engine::AppVersion());
}

}  // namespace Zelbrook::Vtui::inline CoreElements
