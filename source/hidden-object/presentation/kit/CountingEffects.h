#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// Plays a sound while a number counts up on the screen. The sound lasts as long as this component is enabled.
// Add it to the node of the number, so that the sound stops when that node is destroyed.
class SoundOfCountingNumber : public Engine::Component {
 public:
  // Stops the sound at once. Destroy alone would stop it at the end of the frame, when the sound of the next
  // count may already have started.
  void Finish();

 private:
  void OnEnable() override;
  void OnDisable() override;
};

// Makes a text white for a moment. Its own colour then fades in again.
class TextFlash : public Engine::Component {
 public:
  static void Play(Engine::Graphic& text);

 private:
  Engine::Motion fade_;
};

}  // namespace HiddenObject
