/*
 * Holds back one callback for four seconds after Begin; without a running tip, WhenOver calls it
 * directly.
 */
#include "hidden-object/presentation/transition/TipHold.h"

#include "engine/base/Random.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;

bool TipHold::IsDue() {
  return Shared<Random>().Below(4) == 2;
}

std::string TipHold::Compose(const std::vector<std::string>& tips) {
  return Localisation::translate("Tip") + "\n" + Shared<Random>().Pick(tips);
}

void TipHold::Begin(Component& curtain) {
  showingTip_ = true;
  curtain.After(4, [this] {
    // Cleared first, so that a WhenOver call made by the callback runs at once.
    showingTip_ = false;
    CallIfSet(std::exchange(open_, {}));
  });
}

void TipHold::WhenOver(Action open) {
  if (showingTip_) {
    open_ = std::move(open);
  } else {
    open();
  }
}

}  // namespace HiddenObject
