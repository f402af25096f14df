#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

// A padlock on something that comes later, with the level that brings it. Hidden until it is shown.
class LevelLock : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> txt;
  FIELDS(txt)

  // The level is counted from 0.
  void Show(int firstLevel) {
    txt->SetText(fmt::format("{} {}", Localisation::translate("Level"), firstLevel + 1));
    Self().SetActive(true);
  }
};

}  // namespace HiddenObject
