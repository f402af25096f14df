#pragma once

#include "engine/canvas/DropDown.h"
#include "engine/canvas/ProgressBar.h"

namespace App {

// A page of the gallery, which shows developers what the engine can do. This page contains animations. It has
// a card for each function of CanvasMotions.h, and uses the easing that the player selects.
class MotionPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> grid;
  std::shared_ptr<const Engine::Template> design;
  Engine::Ref<Engine::DropDown> easing;
  Engine::Ref<Engine::ProgressBar> bar;  // shows the progress of the current motion
  FIELDS(grid, design, easing, bar)

 private:
  void OnCreate() override;
};

}  // namespace App
