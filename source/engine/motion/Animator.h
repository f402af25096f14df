#pragma once

#include <deque>
#include <unordered_map>

#include "engine/motion/StateBehaviour.h"
#include "engine/motion/StateMachine.h"

namespace Engine {

// A state machine that plays clips: a door that opens and closes, or a character that walks, talks and claps.
//
//   { "type": "Animator", "start": "Move",
//     "states": {
//       "Move": { "blendBy": "speed",
//                 "blend": [{ "at": 0, "clip": "guide/idle" }, { "at": 2, "clip": "guide/walk" }] },
//       "Clap": { "clip": "guide/clap", "transitions": [{ "to": "Move", "atEnd": true, "fade": 0.2 }] } },
//     "fromAnyState": [{ "to": "Clap", "trigger": "clap", "fade": 0.15 }] }
//
// StateChart.h describes the fields of states and transitions.
class Animator : public Component, public StateChart {
 public:
  // Additional state machines that run in parallel. The properties that their clips animate override the main
  // state machine and the earlier layers: for example, the arms hold a book while the legs walk. A layer
  // overrides nothing while its state has no clip.
  std::vector<StateChart> layers;
  // Replaces clips of the charts by others. Maps the path of a clip in the chart to the path of the clip that
  // is played instead, so that characters with the same charts can each have their own walk.
  std::map<std::string, std::string> ownClips;
  FIELDS_OF(StateChart, layers, ownClips)

  // Sets a trigger, which stays set until a transition uses it. Triggers, flags and numbers take effect when
  // the clips are updated next, usually in the same frame.
  void Trigger(const std::string& trigger) { parameters_.triggers.insert(trigger); }
  void ForgetTrigger(const std::string& trigger) { parameters_.triggers.erase(trigger); }
  void SetFlag(const std::string& flag, bool isSet);
  void SetNumber(const std::string& parameterName, float number) {
    parameters_.numbers[parameterName] = number;
  }
  bool Flag(std::string_view flag) const { return parameters_.flags.contains(flag); }
  float Number(std::string_view parameterName) const { return parameters_.Number(parameterName); }

  // Clears the triggers and enters the start state at once. If the states are defined in a JSON template, the
  // animator calls Reset by itself when it is created. If code sets the states instead, it must call Reset
  // once afterwards. Later changes of the states and transitions have no effect.
  void Reset();
  // Like Reset, but also clears the values from SetFlag and SetNumber.
  void Rebind();
  METHODS(Trigger, ForgetTrigger, Reset, Rebind)

  // The current state of the main state machine. Layers have states of their own.
  std::string CurrentState() const { return machines_.empty() ? "" : machines_.front().Current(); }
  // Raised with the state's name when the main state machine or a layer enters a state.
  Event<const std::string&> onEnter;

 private:
  void OnCreate() override { Reset(); }
  void OnStart() override;
  void OnAnimate() override;

  // Returns the chart of the main state machine. Its fields are part of the animator itself.
  const StateChart& MainChart() const { return *this; }
  void CreateStateMachines();
  StateMachine& AddStateMachine(const StateChart& chart);
  void StartEachFrameFromRestPose();
  // Returns the chart after replacing the clips that are listed in ownClips.
  StateChart ApplyClipReplacements(StateChart chart) const;
  void CallOnStateEnterAndUpdate();

  AnimatorParameters parameters_;
  std::deque<StateMachine> machines_;
  std::unordered_map<std::string, std::vector<Ref<StateBehaviour>>> behaviours_;  // by state
  std::vector<std::string> entered_;  // states that were entered since the last CallOnStateEnterAndUpdate
};

}  // namespace Engine
