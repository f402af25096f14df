/*
 * Shows each new message and restarts the closing timer, so a second text gets its full time.
 * Other intents close the toast.
 */
#include "ui/UiToast.h"

namespace Zelbrook::Vtui::inline CoreElements {

void UiToast::HandleIntent(const UiIntentRef& messageArguments) {
  const auto* message = messageArguments->As<UiStringIntent>();
  if (!message) return Close();
  MessageText->SetText(message->Data);
  closing_.Kill();
  closing_ = After(Seconds, [this] { Close(); });
}

}  // namespace Zelbrook::Vtui::inline CoreElements
