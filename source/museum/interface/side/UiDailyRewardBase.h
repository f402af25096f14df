#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// Base class for the cards of the daily rewards. A card shows whether the rewards of its day are claimed, can
// be claimed now, or are locked.
class UiDailyRewardBase : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> dayText;
  Engine::Ref<Engine::RectNode> normalBG, activeBG, checkMark, lockedState;
  Engine::Ref<Engine::RectNode> pulse;  // grows and shrinks while the rewards can be claimed
  FIELDS(dayText, normalBG, activeBG, checkMark, lockedState, pulse)

  using WhetherClaimable = bool;

  // Shows the rewards of a day and returns whether they can be claimed now. Days count from 1. `isLastDay` is
  // true for the last card, whose number gets a "+".
  virtual WhetherClaimable Init(const std::vector<RewardDefinition>& rewards, int day, bool isLastDay);
  // Returns what the player gets by claiming the rewards.
  virtual std::vector<RewardDefinition> GetRewards() const = 0;
  void SetClaimed() { Show(State::Done); }

 private:
  enum class State { Done, Claimable, Locked };

  void Show(State state);

  Engine::Motion pulsing_;
};

}  // namespace Vantorel::Museum
