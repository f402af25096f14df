#pragma once

#include "engine/base/Object.h"

namespace HiddenObject {

// Pauses and mutes the game while an advertisement covers it.
class AdBreak : public Engine::Object {
 public:
  void Begin();
  // Pauses the game again. Call this in each frame, because a level that loads during the advertisement
  // starts the clock.
  void KeepGamePaused();
  void End();

  bool IsActive() const { return on_; }

 private:
  bool on_ = false;
  // The speed and the volume of the game that End() restores.
  double timeScale_ = 0;
  float volume_ = 0;
};

}  // namespace HiddenObject
