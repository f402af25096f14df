#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject {

// Covers the engine scene with white, which then fades out.
void WhiteFlashFullScreen(bool useSound);

// The component that shows the white flash. It destroys its node at the end.
class WhiteFlashMono : public Engine::Widget {
 public:
  bool useSound = false;

 private:
  void OnStart() override;
};

}  // namespace HiddenObject
