#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Input.h"

namespace HiddenObject {

// For finding out why a tap missed: laid over a scene, it logs whose hit areas each press lands in.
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
  std::vector<std::pair<Engine::Rect, std::string>> sceneItems_;  // in scene coordinates
};

}  // namespace HiddenObject
