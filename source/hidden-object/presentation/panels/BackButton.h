#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject {

// A back button with an arrow. It slides into the bottom left corner of the screen shortly after its panel
// has appeared. Its template is "hidden-object/panels/back-button".
class BackButton : public Engine::Widget {
 private:
  void OnCreate() override { Self().SetOpacity(0); }
  void OnStart() override;
};

}  // namespace HiddenObject
