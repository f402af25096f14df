/*
 * Runs one state machine for the main chart and one for each layer, all fed from the same
 * triggers, flags and numbers. Reset creates the machines on first use and starts them; OnAnimate
 * then steps them in order, main machine first, so that later layers override earlier ones. States
 * entered on the way are collected in entered_ and passed on to the StateBehaviour components
 * after all machines have stepped.
 */
#include "engine/motion/Animator.h"

#include "engine/scene/World.h"

namespace Engine {

void Animator::SetFlag(const std::string& flag, bool isSet) {
  if (isSet) {
    parameters_.flags.insert(flag);
  } else {
    parameters_.flags.erase(flag);
  }
}

void Animator::Reset() {
  // The charts are copied into the machines only once. With no states yet, nothing is created, so
  // a later Reset can still do it.
  if (machines_.empty() && !states.empty()) CreateStateMachines();
  parameters_.triggers.clear();
  entered_.clear();
  for (StateMachine& machine : machines_) machine.Start();
}

void Animator::Rebind() {
  parameters_ = {};
  Reset();
}

void Animator::CreateStateMachines() {
  AddStateMachine(MainChart());
  for (const StateChart& layer : layers) AddStateMachine(layer).mixer.isUpperLayer = true;
  const bool hasUpperLayers = !layers.empty();
  if (hasUpperLayers) StartEachFrameFromRestPose();
}

StateMachine& Animator::AddStateMachine(const StateChart& chart) {
  StateMachine& machine = machines_.emplace_back(*this, ApplyClipReplacements(chart), parameters_);
  machine.onEnter = [this](const std::string& state) {
    entered_.push_back(state);
    onEnter.Raise(state);
  };
  return machine;
}

// Makes the main state machine set all animated properties in each frame, including those that only an upper
// layer animates. The upper layers then change this new pose. Otherwise they would start from their own
// result of the last frame.
void Animator::StartEachFrameFromRestPose() {
  StateMachine& base = machines_.front();
  for (StateMachine& machine : machines_) {
    machine.mixer.holdsLastFrame = true;
    for (const auto& clip : machine.AllClips()) base.mixer.RememberRestValues(clip);
  }
}

StateChart Animator::ApplyClipReplacements(StateChart chart) const {
  const auto replaceClip = [this](std::string& clip) {
    // Looked up only once: if ownClips maps a to b and b to c, a state with clip a plays b.
    if (const auto own = ownClips.find(clip); own != ownClips.end()) clip = own->second;
  };
  for (auto& [name, state] : chart.states) {
    replaceClip(state.clip);
    for (auto& blended : state.blend) replaceClip(blended.clip);
  }
  return chart;
}

void Animator::OnStart() {
  for (Component* component : Self().Components()) {
    if (auto* behaviour = dynamic_cast<StateBehaviour*>(component))
      behaviours_[behaviour->state].emplace_back(behaviour);
  }
}

void Animator::OnAnimate() {
  for (StateMachine& machine : machines_) machine.Step(Self().GetWorld().clock.delta);
  CallOnStateEnterAndUpdate();
}

void Animator::CallOnStateEnterAndUpdate() {
  const auto tell = [&](const std::string& state, void (StateBehaviour::*notice)(Animator&)) {
    const auto found = behaviours_.find(state);
    if (found == behaviours_.end()) return;
    for (const auto& behaviour : found->second) {
      if (behaviour && behaviour->IsEnabled()) ((*behaviour).*notice)(*this);
    }
  };
  // The list is emptied before the calls, so a state that a behaviour causes to be entered, for
  // example through Reset, is kept for the next frame.
  for (const std::string& state : std::exchange(entered_, {})) tell(state, &StateBehaviour::OnStateEnter);
  for (const StateMachine& machine : machines_) tell(machine.Current(), &StateBehaviour::OnStateUpdate);
}

}  // namespace Engine
