/*
 * Composes a random tip and delays one callback while that tip is being read. The timer runs on
 * the loading screen's component but captures this object, which must therefore live as long as
 * the timer.
 */
#include "hidden-object/presentation/transition/LoadingTip.h"

#include "engine/base/Random.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;

bool LoadingTip::ShouldShow() {
  return Shared<Random>().Below(4) == 2;
}

std::string LoadingTip::ComposeText(std::vector<std::string> tips) {
  tips.push_back(Localisation::translate("Press and Hold the bottom tray items to see larger preview."));
  if (metagame::Api::inMetagame()) {
    tips.push_back(Localisation::translate("Tap and Hold a piece of furniture to select a different style."));
  }
  return Localisation::translate("Tip") + "\n" + Shared<Random>().Pick(tips);
}

void LoadingTip::StartMinimumReadingTime(Component& loadingScreen) {
  isBeingRead_ = true;
  loadingScreen.After(4, [this] {
    isBeingRead_ = false;
    // Emptied before the call, so a callback that is set meanwhile survives.
    CallIfSet(std::exchange(afterReadingTime_, {}));
  });
}

void LoadingTip::CallAfterReadingTime(Action callback) {
  if (isBeingRead_) {
    // There is room for one callback; a later one replaces it.
    afterReadingTime_ = std::move(callback);
  } else {
    callback();
  }
}

}  // namespace HiddenObject
