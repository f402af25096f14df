/*
 * Shows the passed text as the amount and closes the screen one second after the opening
 * animation.
 */
#include "hidden-object/economy/rewards/CoinRewardOverlay.h"

namespace HiddenObject {

using namespace Zelbrook::Vtui;

void CoinRewardOverlay::HandleIntent(const UiIntentRef& openingArguments) {
  if (const auto* text = openingArguments->As<UiStringIntent>()) amount_txt->SetText(text->Data);
}

void CoinRewardOverlay::OnOpenAnimationComplete() {
  // Kept in closing_, so that OnCloseAnimationBegin() can cancel it if the screen closes earlier.
  closing_ = After(1, [this] { Close(); });
}

}  // namespace HiddenObject
