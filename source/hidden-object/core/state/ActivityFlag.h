#pragma once

#include "ui/AttentionTurns.h"

namespace HiddenObject {

// A flag that is set as long as at least one object holds it. An object that is destroyed releases it
// automatically. Each object that holds the flag also has a turn, which is the right to occupy the player
// (see ui/AttentionTurns.h).
class ActivityFlag {
 public:
  using AttentionReason = Zelbrook::Vtui::AttentionReason;

  explicit ActivityFlag(AttentionReason reason) : reason_(reason) {}

  void Take(Engine::Object& owner) { AttentionQueue().Take(owner, reason_); }
  void Release(const Engine::Object& owner) { AttentionQueue().End(owner, reason_); }
  void ReleaseForAllOwners() { AttentionQueue().EndAllTurns(reason_); }

  explicit operator bool() const { return AttentionQueue().HasTurn(reason_); }

 private:
  static Zelbrook::Vtui::AttentionTurns& AttentionQueue() {
    return Zelbrook::Vtui::AttentionTurns::Current();
  }

  AttentionReason reason_;
};

}  // namespace HiddenObject
