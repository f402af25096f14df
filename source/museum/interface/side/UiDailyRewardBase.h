#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// The card of one day of the streak: done, due or locked.
class UiDailyRewardBase : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> dayText;
  Engine::Ref<Engine::RectNode> normalBG, activeBG, checkMark, lockedState;
  Engine::Ref<Engine::RectNode> pulse;  // swells and shrinks while the day is due
  FIELDS(dayText, normalBG, activeBG, checkMark, lockedState, pulse)

  // Days count from 1. True when this one is due.
  virtual bool Init(const std::vector<RewardDefinition>& rewards, int day, bool isMax);
  // What claiming it hands out.
  virtual std::vector<RewardDefinition> GetRewards() const = 0;
  void SetClaimed() { Show(Look::Done); }

 private:
  enum class Look { Done, Claimable, Locked };

  void Show(Look look);

  Engine::Motion pulsing_;
};

}  // namespace Vantorel::Museum
