#pragma once

#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/motion/StateBehaviour.h"
#include "museum/world/characters/acting/EngineAnimationDefinition.h"

namespace Vantorel::Museum {

// Defines which animation a state of the animator stands for, and reports when it begins.
class CharacterAnimationStateTrigger : public Engine::StateBehaviour {
 public:
  EngineAnimationDefinition Animation;
  FIELDS_OF(StateBehaviour, Animation)

  Engine::Event<const EngineAnimationDefinition&> Entered;

  void OnStateEnter(Engine::Animator&) override { Entered.Raise(Animation); }
};

// Chooses the next transition at random when the animator enters a certain state. The inherited field `state`
// contains the name of that state. The choice is written to the animator's numeric parameter `idParameter`:
// an index of `transitionChances`, which contains weights, or -1 for no transition. `noTransitionChance` is
// the probability of -1.
class RandomAnimationSwitch : public Engine::StateBehaviour {
 public:
  std::string idParameter;
  std::vector<float> transitionChances;
  float noTransitionChance = 0.7f;
  FIELDS_OF(StateBehaviour, idParameter, transitionChances, noTransitionChance)

  void OnStateEnter(Engine::Animator& animator) override;

 private:
  int ChooseRandomTransition() const;
};

// Sets a trigger of the animator again and again while the animator is in a certain state. The inherited
// field `state` contains the name of that state. The intervals are random, and `randomTriggerTimeRange`
// contains the shortest and the longest one in seconds.
class RandomTimedAnimationTrigger : public Engine::StateBehaviour {
 public:
  std::string triggerName;
  Engine::Vec2 randomTriggerTimeRange{0};
  FIELDS_OF(StateBehaviour, triggerName, randomTriggerTimeRange)

  void ScheduleNextTrigger();
  void OnStateEnter(Engine::Animator&) override { ScheduleNextTrigger(); }
  void OnStateUpdate(Engine::Animator& animator) override;

 private:
  double triggerTime_ = 0;
};

}  // namespace Vantorel::Museum
