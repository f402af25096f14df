#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/World.h"

// Helpers for play tests; "tools/museum/playtest-bar" shows their use.
namespace Tools::Playtesting {

// An id that is no currency's does nothing.
class FreeCurrencyButton : public Engine::Component {
 public:
  std::string CurrencyId;
  int Amount = 0;
  FIELDS(CurrencyId, Amount)
  METHODS(InvokeAdd)

  void InvokeAdd();
};

// Names the task that was played last, with its room and group.
class TaskInformation : public Engine::Component {
 public:
  Engine::Ref<Engine::Text> Label;
  FIELDS(Label)

 private:
  void OnFrame() override;
};

// Marks a node, and does nothing.
class TaskIterator : public Engine::Component {};

// Lets a template's buttons set the speed of game time.
class TimescaleControl : public Engine::Component {
 public:
  METHODS(SetTimescale)

  void SetTimescale(float timescale) { Self().GetWorld().clock.scale = timescale; }
};

}  // namespace Tools::Playtesting
