#pragma once

#include "engine/motion/ClipMixer.h"
#include "engine/motion/StateChart.h"

namespace Engine {

// Runs one StateChart of an Animator and plays the clips of its states.
class StateMachine {
 public:
  StateMachine(Component& owner, StateChart chart, AnimatorParameters& parameters);
  StateMachine(const StateMachine&) = delete;

  void Start() { Enter(chart_.start, 0); }
  void Step(double seconds);
  const std::string& Current() const { return current_; }
  std::vector<std::shared_ptr<const Clip>> AllClips() const;

  ClipMixer mixer;
  std::function<void(const std::string& state)> onEnter;

 private:
  void TakeNextTransition(bool hasClipEnded);
  bool CanTake(const StateChart::Transition& transition, bool hasClipEnded) const;
  void Enter(const std::string& state, float fadeSeconds);
  void CollectTransitions();
  void BlendClips();
  void WarnAboutMissingStates(const Node& animatedNode) const;

  const StateChart chart_;
  AnimatorParameters& parameters_;
  std::string current_;
  const StateChart::State* state_ = nullptr;
  // The transitions that are possible in the current state, and those of them that need no trigger.
  std::vector<const StateChart::Transition*> transitions_, untriggeredTransitions_;
  std::vector<std::shared_ptr<const Clip>> clips_;  // of the current state
};

}  // namespace Engine
