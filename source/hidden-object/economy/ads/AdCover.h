#pragma once

#include "engine/canvas/Widget.h"
#include "ui/PlayerActivityStack.h"

namespace HiddenObject {

// An invisible cover over the whole screen, which blocks all taps. It appears when the game requests an
// advertisement for which the player gets a reward, and disappears when the result is known. So the player
// can't close the window that waits for the result. JSON template: "hidden-object/panels/ad-cover".
class AdCover : public Engine::Widget {
  void OnCreate() override {
    using namespace Zelbrook::Vtui;
    PlayerActivityStack::Current().Begin(*this, PlayerActivity::Advertisement);
  }
};

}  // namespace HiddenObject
