#pragma once

#include "ui/AttentionTurns.h"

namespace HiddenObject {

// A flag that is set as long as at least one object holds it. An object that is destroyed releases it
// automatically. Each hold is a turn of the class AttentionTurns, which decides who has the player's
// attention.
class Hold {
 public:
  using AttentionReason = Zelbrook::Vtui::AttentionReason;

  explicit Hold(AttentionReason reason) : reason_(reason) {}

  void Take(Engine::Object& holder) { Turns().Take(holder, reason_); }
  void Release(const Engine::Object& holder) { Turns().End(holder, reason_); }
  void ReleaseAll() { Turns().EndAllTurns(reason_); }

  explicit operator bool() const { return Turns().HasTurn(reason_); }

 private:
  static Zelbrook::Vtui::AttentionTurns& Turns() { return Zelbrook::Vtui::AttentionTurns::Current(); }

  AttentionReason reason_;
};

}  // namespace HiddenObject
