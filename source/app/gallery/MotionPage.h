#pragma once

#include "engine/canvas/DropDown.h"
#include "engine/canvas/ProgressBar.h"

namespace App {

// A card for every function of CanvasMotions.h, played in the easing that the player has chosen.
class MotionPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> grid;
  std::shared_ptr<const Engine::Template> design;
  Engine::Ref<Engine::DropDown> easing;
  Engine::Ref<Engine::ProgressBar> bar;  // fills along with every motion
  FIELDS(grid, design, easing, bar)

 private:
  void OnCreate() override;
};

}  // namespace App
