#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/rules/InvisibleInkWord.h"

namespace HiddenObject {

// Writes the name of an item into the text on the same node. Some of its letters are invisible at first and
// appear after a while.
class InvisibleInk : public Engine::Widget {
 public:
  void Write(const std::string& itemName, bool isItemAddedDuringPlay);

 private:
  void UpdateText();

  std::optional<InvisibleInkWord> word_;
  Engine::Motion steps_;
};

}  // namespace HiddenObject
