#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Input.h"

namespace HiddenObject {

// Helps to find out why a tap has missed an item. This component is placed over the picture of a level. For
// each press, it logs the items whose hit areas contain it.
class ClickDetector : public Engine::Widget, public Engine::PressListener {
 public:
  Engine::Ref<Engine::RectNode> bgImage;
  float minSize = 100;
  FIELDS(bgImage, minSize)

  void initialise();

 private:
  void OnFrame() override;
  void OnPress(const Engine::Pointer& pointer) override;

  bool initialised_ = false;
  // Hit area, in scene coordinates, and name of each item.
  std::vector<std::pair<Engine::Rect, std::string>> sceneItems_;
};

}  // namespace HiddenObject
