#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/World.h"

// Components for playtests. The template "tools/museum/playtest-bar" shows how to use them.
namespace Tools::Playtesting {

// Adds `Amount` to a balance when a button calls InvokeAdd. Does nothing if the currency doesn't exist.
class FreeCurrencyButton : public Engine::Component {
 public:
  std::string CurrencyId;
  int Amount = 0;
  FIELDS(CurrencyId, Amount)
  METHODS(InvokeAdd)

  void InvokeAdd();
};

// Shows the name of the task that was played last, with its room and group.
class TaskInformation : public Engine::Component {
 public:
  Engine::Ref<Engine::Text> Label;
  FIELDS(Label)

 private:
  void OnFrame() override;
};

// Does nothing. The class exists only so that the JSON templates of game objects can contain this component.
class TaskIterator : public Engine::Component {};

// Lets buttons in a template set the speed of game time.
class TimescaleControl : public Engine::Component {
 public:
  METHODS(SetTimescale)

  void SetTimescale(float timescale) { Self().GetWorld().clock.scale = timescale; }
};

}  // namespace Tools::Playtesting
