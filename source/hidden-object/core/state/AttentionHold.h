#pragma once

#include "ui/AttentionTurns.h"

namespace HiddenObject {

// A flag that is set as long as at least one object holds it. An object that is destroyed releases it
// automatically. Each object that holds the flag also has a turn, which is the right to occupy the player
// (see ui/AttentionTurns.h).
class AttentionHold {
 public:
  using AttentionReason = Zelbrook::Vtui::AttentionReason;

  explicit AttentionHold(AttentionReason reason) : reason_(reason) {}

  void Take(Engine::Object& windowOrBooster) { QueueForPlayersAttention().Take(windowOrBooster, reason_); }
  void Release(const Engine::Object& windowOrBooster) {
    QueueForPlayersAttention().End(windowOrBooster, reason_);
  }
  void ReleaseForAllHolders() { QueueForPlayersAttention().EndAllTurns(reason_); }

  explicit operator bool() const { return QueueForPlayersAttention().HasTurn(reason_); }

 private:
  static Zelbrook::Vtui::AttentionTurns& QueueForPlayersAttention() {
    return Zelbrook::Vtui::AttentionTurns::Current();
  }

  AttentionReason reason_;
};

}  // namespace HiddenObject
