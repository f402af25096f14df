#pragma once

#include "ui/Turns.h"

namespace HiddenObject {

// A flag that is set as long as at least one object holds it. An object that is destroyed releases it
// automatically. Each hold is a turn of the class Turns, which decides who has the player's attention.
class Hold {
 public:
  using Asker = Zelbrook::Vtui::Asker;

  explicit Hold(Asker asker) : asker_(asker) {}

  void Take(Engine::Object& holder) { Turns().Take(holder, asker_); }
  void Release(const Engine::Object& holder) { Turns().End(holder, asker_); }
  void ReleaseAll() { Turns().EndAllTurns(asker_); }

  explicit operator bool() const { return Turns().HasTurn(asker_); }

 private:
  static Zelbrook::Vtui::Turns& Turns() { return Zelbrook::Vtui::Turns::Current(); }

  Asker asker_;
};

}  // namespace HiddenObject
