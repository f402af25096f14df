/*
 * Shows the status text and the progress of the latest loading update, on a screen that fades in
 * by itself.
 */
#include "museum/interface/launch/UiLoadingScreenController.h"

#include "engine/canvas/CanvasMotions.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/intents/LaunchIntents.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kDelaySeconds = 3, kFadeSeconds = 2;

}  // namespace

void UiLoadingScreenController::OnCreate() {
  // Starts transparent, so the bar is fully visible only 3 + 2 = 5 seconds after the screen is
  // created.
  FadeTo(*CanvasGroup, 1, kFadeSeconds).From(0).Delay(kDelaySeconds).Eased(Ease::Linear);
}

void UiLoadingScreenController::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  const auto* update = openingArguments ? openingArguments->As<LoadingUpdateIntent>() : nullptr;
  if (!update) return;
  LoadingText->SetText(Localized(update->StatusText));
  Bar->SetLoading(update->ProgressPercent, Localized("Loading"));
}

}  // namespace Vantorel::Museum
