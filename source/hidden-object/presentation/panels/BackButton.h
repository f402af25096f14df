#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject {

// The arrow that slides into the bottom left corner of the screen after its panel has appeared:
// "hidden-object/panels/back-button".
class BackButton : public Engine::Widget {
 private:
  void OnCreate() override { Self().SetOpacity(0); }
  void OnStart() override;
};

}  // namespace HiddenObject
