#pragma once

#include "engine/canvas/DropDown.h"
#include "engine/canvas/ProgressBar.h"

namespace App {

// A page of the gallery, which shows developers what the engine can do. This page contains widgets such as
// switches and sliders. If the player uses one, a text at the top of the page tells what has happened. This
// class writes the texts that depend on the widget's value, such as "The lights are on." The template of the
// page contains the other texts.
class WidgetsPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::ProgressBar> progress;
  Engine::Ref<Engine::Text> share;
  Engine::Ref<Engine::DropDown> room;
  FIELDS(progress, share, room)

  void TurnLights(bool isLightSwitchOn);
  void TickHints(bool isHintsCheckboxTicked);
  void Fill(float progressBarFraction);
  void ChooseRoom();
  void Greet(std::string name);
  METHODS(TurnLights, TickHints, Fill, ChooseRoom, Greet)
};

}  // namespace App
