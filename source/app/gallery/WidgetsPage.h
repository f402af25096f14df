#pragma once

#include "engine/canvas/DropDown.h"
#include "engine/canvas/ProgressBar.h"

namespace App {

// The page with widgets such as switches and sliders. This class reacts to those whose answer depends on
// their value. The other widgets need no code: their template sets the text on the sheet.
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
