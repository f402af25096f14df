#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject {

// The whole screen turns white and clears again, over whatever the scene shows.
void WhiteFlashFullScreen(bool useSound);

// That flash; it removes itself.
class WhiteFlashMono : public Engine::Widget {
 public:
  bool useSound = false;

 private:
  void OnStart() override;
};

}  // namespace HiddenObject
