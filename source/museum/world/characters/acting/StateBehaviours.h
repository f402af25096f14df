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

// When the animator enters the state `state`, chooses the next transition at random: sets the animator's
// numeric parameter `idParameter` to an index of `transitionChances`, which contains weights. With the
// probability `noTransitionChance`, sets it to -1 instead.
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

// Sets a trigger of the animator again and again while the animator is in the state `state`. The intervals
// are random. `randomTriggerTimeRange` contains the shortest and the longest interval in seconds.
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
