/*
 * Plays the clips of a chart's states and changes state as the parameters change. Step first looks
 * for a transition, then adjusts the blend and finally advances the mixer, which can start another
 * search through its callback when a clip ends or repeats. Enter replaces the state, its clips and
 * its transition lists together; before the first Enter these are empty, and Step merely advances
 * the mixer. The lists point into the machine's own const chart.
 */
#include "engine/motion/StateMachine.h"

#include "engine/base/Report.h"

namespace Engine {
namespace {

std::vector<std::shared_ptr<const Clip>> ClipsOf(const StateChart::State& state) {
  // States without a clip share this empty one, so the result has at least one element and Enter
  // can play the front.
  static const auto rest = std::make_shared<const Clip>();
  std::vector<std::shared_ptr<const Clip>> clips;
  for (const auto& blended : state.blend) clips.push_back(Clip::Load(blended.clip));
  if (clips.empty()) clips.push_back(state.clip.empty() ? rest : Clip::Load(state.clip));
  return clips;
}

}  // namespace

StateMachine::StateMachine(Component& owner, StateChart chart, AnimatorParameters& parameters)
    : mixer(owner), chart_(std::move(chart)), parameters_(parameters) {
  mixer.resetsUnanimatedProperties = true;
  // The callback holds `this`, so the machine must stay at its address.
  const auto startNextClipInSameFrame = [this] { TakeNextTransition(/*hasClipEnded=*/true); };
  mixer.onClipEndOrRepetition = startNextClipInSameFrame;
  WarnAboutMissingStates(owner.Self());
}

void StateMachine::Step(double seconds) {
  // A clip that has stopped still counts as ended in later steps, so a transition with `atEnd` can
  // wait for its other conditions.
  const bool hasClipEnded = !mixer.IsPlaying();
  TakeNextTransition(hasClipEnded);
  BlendClips();
  mixer.Step(seconds);
}

std::vector<std::shared_ptr<const Clip>> StateMachine::AllClips() const {
  std::vector<std::shared_ptr<const Clip>> clips;
  for (const auto& [name, state] : chart_.states)
    std::ranges::move(ClipsOf(state), std::back_inserter(clips));
  return clips;
}

// Takes the first transition whose conditions are met. The start state of a character has more than a hundred
// transitions, and nearly all need a trigger. So these are not even checked while no trigger is set.
void StateMachine::TakeNextTransition(bool hasClipEnded) {
  for (const auto* transition : parameters_.triggers.empty() ? untriggeredTransitions_ : transitions_) {
    if (!CanTake(*transition, hasClipEnded)) continue;
    parameters_.triggers.erase(transition->trigger);
    // Enter refills the list that this loop walks through, so the loop must end here. Without a
    // target, only the trigger is cleared and the search goes on.
    if (!transition->to.empty()) return Enter(transition->to, transition->fade);
  }
}

bool StateMachine::CanTake(const StateChart::Transition& transition, bool hasClipEnded) const {
  if (transition.atEnd && !hasClipEnded) return false;
  // Otherwise a transition from any state to "sit" with the flag "sitting" would restart "sit" in
  // every step while the flag is set.
  const bool wouldRepeatEndlessly =
      transition.to == current_ && transition.trigger.empty() && !transition.atEnd;
  return !wouldRepeatEndlessly && parameters_.MeetConditionsOf(transition);
}

void StateMachine::Enter(const std::string& name, float fade) {
  const auto state = chart_.states.find(name);
  // An unknown state leaves the current one running, though the trigger is already cleared.
  if (state == chart_.states.end()) return;
  current_ = name;
  state_ = &state->second;
  clips_ = ClipsOf(*state_);
  CollectTransitions();
  const std::string& startParameter = state_->startsAt;
  const float startFraction = startParameter.empty() ? 0 : parameters_.Number(startParameter);
  mixer.Play(clips_.front(), {.fade = fade, .speed = state_->speed, .start = startFraction});
  // Play starts only the first loop, so the blend is set now to suit the current number.
  BlendClips();
  onEnter(state->first);
}

void StateMachine::CollectTransitions() {
  transitions_.clear();
  for (const auto* transitions : {&chart_.fromAnyState, &state_->transitions}) {
    for (const StateChart::Transition& transition : *transitions) transitions_.push_back(&transition);
  }
  untriggeredTransitions_ = transitions_;
  std::erase_if(untriggeredTransitions_, [](const auto* transition) { return !transition->trigger.empty(); });
}

void StateMachine::BlendClips() {
  if (clips_.size() < 2) return;
  const auto& blend = state_->blend;
  const float number = parameters_.Number(state_->blendBy);
  // Finds the two neighbouring loops around the number. With loops at 0, 1.5 and 4 and the number
  // 2, `next` becomes 2 and the weight is (2 - 1.5) / 2.5 = 0.2. Numbers outside the range are
  // clamped, and two loops at the same number get the weight 1 instead of a division by zero.
  size_t next = 1;
  while (next + 1 < blend.size() && blend[next].at < number) ++next;
  const float from = blend[next - 1].at, span = blend[next].at - from;
  mixer.Blend(clips_[next - 1], clips_[next], span > 0 ? std::clamp((number - from) / span, 0.f, 1.f) : 1);
}

void StateMachine::WarnAboutMissingStates(const Node& animatedNode) const {
  const auto checkStateExists = [&](const std::string& mentionedIn, const std::string& state) {
    if (!chart_.states.contains(state))
      ReportWarning("Animator of \"{}\": {}: there is no state \"{}\"", animatedNode.Path(), mentionedIn,
                    state);
  };
  const auto checkTransitions = [&](const std::string& mentionedIn,
                                    const std::vector<StateChart::Transition>& transitions) {
    for (const auto& transition : transitions) {
      const bool staysInStateAndClearsTrigger = transition.to.empty() && !transition.trigger.empty();
      if (!staysInStateAndClearsTrigger) checkStateExists(mentionedIn, transition.to);
    }
  };
  checkStateExists("start", chart_.start);
  checkTransitions("fromAnyState", chart_.fromAnyState);
  for (const auto& [name, state] : chart_.states) checkTransitions(name, state.transitions);
}

}  // namespace Engine
