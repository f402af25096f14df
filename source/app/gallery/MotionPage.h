#pragma once

#include "engine/canvas/DropDown.h"
#include "engine/canvas/ProgressBar.h"

namespace App {

// Demonstrates the engine's animations to developers. A click on a card plays an animation. The drop-down
// list `easing` selects the easing for most of the animations.
class MotionPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> grid;
  std::shared_ptr<const Engine::Template> design;
  Engine::Ref<Engine::DropDown> easing;
  Engine::Ref<Engine::ProgressBar> bar;  // fills with the selected easing when an animation starts
  FIELDS(grid, design, easing, bar)

 private:
  void OnCreate() override;
};

}  // namespace App
