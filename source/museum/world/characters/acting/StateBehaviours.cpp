/*
 * Draws random numbers for the animator: a weighted choice of transition on entering a state, and
 * a random time at which a trigger is next set.
 */
#include "museum/world/characters/acting/StateBehaviours.h"

#include <numeric>

#include "engine/base/Random.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Shared.h"
#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

void RandomAnimationSwitch::OnStateEnter(Animator& animator) {
  animator.SetNumber(idParameter, static_cast<float>(ChooseRandomTransition()));
}

int RandomAnimationSwitch::ChooseRandomTransition() const {
  auto& random = Shared<Random>();
  if (random.Fraction() <= noTransitionChance || transitionChances.empty()) return -1;
  float drawn = random.Fraction() * std::reduce(transitionChances.begin(), transitionChances.end());
  int index = 0;
  // With weights 1 and 3 the sum is 4; a draw of 2.5 loses 1 and stays below 3, which gives index
  // 1. The last index is the limit, so rounding can't lead past the end.
  while (index + 1 < std::ssize(transitionChances) && drawn >= transitionChances[index])
    drawn -= transitionChances[index++];
  return index;
}

void RandomTimedAnimationTrigger::ScheduleNextTrigger() {
  triggerTime_ =
      GameClock().now + Shared<Random>().Between(randomTriggerTimeRange.x, randomTriggerTimeRange.y);
}

void RandomTimedAnimationTrigger::OnStateUpdate(Animator& animator) {
  if (GameClock().now <= triggerTime_) return;
  animator.Trigger(triggerName);
  ScheduleNextTrigger();
}

}  // namespace Vantorel::Museum
