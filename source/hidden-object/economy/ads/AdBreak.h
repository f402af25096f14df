#pragma once

#include "engine/base/Object.h"

namespace HiddenObject {

// Keeps the game still and silent while an advertisement covers it, so that the player misses nothing.
class AdBreak : public Engine::Object {
 public:
  void Begin();
  // For every frame: a level that loads meanwhile sets the time going.
  void KeepStill();
  void End();

  bool IsOn() const { return on_; }

 private:
  bool on_ = false;
  double timeScale_ = 0;  // these two come back at the end
  float volume_ = 0;
};

}  // namespace HiddenObject
