#pragma once

#include <deque>
#include <unordered_map>

#include "engine/motion/StateBehaviour.h"
#include "engine/motion/StateMachine.h"

namespace Engine {

// A small state machine over clips: a door that opens and closes, a character that walks, talks and claps.
//
//   { "type": "Animator", "start": "Move",
//     "states": {
//       "Move": { "blendBy": "speed", "blend": [{ "at": 0, "clip": "guide/idle" }, { "at": 2, "clip":
//       "guide/walk" }] }, "Clap": { "clip": "guide/clap", "transitions": [{ "to": "Move", "atEnd": true,
//       "fade": 0.2 }] } },
//     "fromAnyState": [{ "to": "Clap", "trigger": "clap", "fade": 0.15 }] }
//
// StateChart.h tells what states and transitions can say.
class Animator : public Component, public StateChart {
 public:
  // More charts that run beside it. What their clips animate covers what lies before them: arms that hold a
  // book while the legs walk. A state without a clip covers nothing.
  std::vector<StateChart> layers;
  // What is played in place of some of the charts' clips, by their paths, so that figures with the same
  // charts can each have their own walk.
  std::map<std::string, std::string> ownClips;
  FIELDS_OF(StateChart, layers, ownClips)

  // A trigger waits until a transition uses it. All take effect when clips are stepped, later in the frame.
  void Trigger(const std::string& trigger) { parameters_.triggers.insert(trigger); }
  void ForgetTrigger(const std::string& trigger) { parameters_.triggers.erase(trigger); }
  void SetFlag(const std::string& flag, bool isSet);
  void SetNumber(const std::string& name, float number) { parameters_.numbers[name] = number; }
  bool Flag(std::string_view flag) const { return parameters_.flags.contains(flag); }
  float Number(std::string_view name) const { return parameters_.Number(name); }

  // Forgets triggers and goes to the start at once. Charts that code has filled in count from its first call.
  void Reset();
  // The same, forgetting flags and numbers too.
  void Rebind();
  METHODS(Trigger, ForgetTrigger, Reset, Rebind)

  // Of its own chart, not of a layer.
  std::string CurrentState() const { return machines_.empty() ? "" : machines_.front().Current(); }
  // Raised with the name of every state that is entered, in any layer.
  Event<const std::string&> onEnter;

 private:
  void OnCreate() override { Reset(); }
  void OnStart() override;
  void OnAnimate() override;

  void MakeMachines();
  StateChart WithOwnClips(StateChart chart) const;
  void TellBehaviours();

  AnimatorParameters parameters_;
  std::deque<StateMachine> machines_;
  std::unordered_map<std::string, std::vector<Ref<StateBehaviour>>> behaviours_;  // by their states
  std::vector<std::string> entered_;  // since the behaviours were last told
};

}  // namespace Engine
