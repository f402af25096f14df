#pragma once

#include "engine/canvas/DropDown.h"
#include "engine/canvas/ProgressBar.h"

namespace App {

// Answers to what the player does with the widgets. Those that always say the same need no code: their
// template hands the words to the sheet.
class WidgetsPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::ProgressBar> progress;
  Engine::Ref<Engine::Text> share;
  Engine::Ref<Engine::DropDown> room;
  FIELDS(progress, share, room)

  void TurnLights(bool on);
  void TickHints(bool on);
  void Fill(float value);
  void ChooseRoom();
  void Greet(std::string name);
  METHODS(TurnLights, TickHints, Fill, ChooseRoom, Greet)
};

}  // namespace App
