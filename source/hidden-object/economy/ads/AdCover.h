#pragma once

#include "engine/canvas/Widget.h"
#include "ui/Turns.h"

namespace HiddenObject {

// Lies unseen over everything from the tap that asks for an advertisement until its outcome is known, so that nobody
// leaves what waits for it: "hidden-object/panels/ad-cover".
class AdCover : public Engine::Widget {
  void OnCreate() override {
    using namespace Zelbrook::Vtui;
    Turns::Current().Take(*this, Asker::Advertisement);
  }
};

}  // namespace HiddenObject
