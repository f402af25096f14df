#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

// A padlock with the number of the level that unlocks a feature. It is hidden until Show() is called.
class LevelLock : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> txt;
  FIELDS(txt)

  // `unlockLevel` is counted from 0.
  void Show(int unlockLevel);
};

}  // namespace HiddenObject
