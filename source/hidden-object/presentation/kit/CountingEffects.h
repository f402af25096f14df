#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// The rattle of a counting number, for as long as this is enabled; it can't outlast the number that it is put
// on.
class ScoreLoop : public Engine::Component {
 public:
  // Falls silent now, not at the end of the frame, when the next count may have begun.
  void Finish() {
    SetEnabled(false);
    Destroy();
  }

 private:
  void OnEnable() override;
  void OnDisable() override;
};

// Turns a text white and lets its own colour come back.
class TextFlash : public Engine::Component {
 public:
  static void Play(Engine::Graphic& txt);

 private:
  Engine::Motion returning_;
};

}  // namespace HiddenObject
