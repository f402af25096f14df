#include "engine/motion/Animator.h"

#include "engine/base/Report.h"
#include "engine/scene/World.h"

namespace Engine {

void Animator::OnCreate() {
  mixer_.returnsToRest = true;
  mixer_.onTurn = [this] { Decide(true); };
  if (states.empty()) return;  // whoever made it will fill them in and call Reset
  CheckNames();
  Enter(start, 0);
}

void Animator::CheckNames() const {
  const auto check = [this](const std::string& place, const std::string& state) {
    if (!states.contains(state))
      ReportWarning("Animator of \"{}\": {}: there is no state \"{}\"", Self().Path(), place, state);
  };
  check("start", start);
  for (const Transition& transition : fromAnyState) check("fromAnyState", transition.to);
  for (const auto& [name, state] : states) {
    for (const Transition& transition : state.transitions) check(name, transition.to);
  }
}

void Animator::SetFlag(const std::string& flag, bool isSet) {
  if (isSet) {
    flags_.insert(flag);
  } else {
    flags_.erase(flag);
  }
}

void Animator::Reset() {
  triggers_.clear();
  Enter(start, 0);
}

void Animator::OnAnimate() {
  Decide(!mixer_.IsPlaying());
  mixer_.Step(Self().GetWorld().clock.delta);
}

void Animator::Decide(bool clipEnded) {
  const auto state = states.find(current_);
  if (state == states.end()) return;
  for (const auto* transitions : {&fromAnyState, &state->second.transitions}) {
    for (const Transition& transition : *transitions) {
      if (!Fits(transition, clipEnded)) continue;
      triggers_.erase(transition.trigger);
      return Enter(transition.to, transition.fade);
    }
  }
}

bool Animator::Fits(const Transition& transition, bool clipEnded) const {
  if (transition.atEnd && !clipEnded) return false;
  if (!transition.trigger.empty()) {
    if (!triggers_.contains(transition.trigger)) return false;
  } else if (transition.to == current_) {
    return false;  // it would begin anew in every frame
  }
  std::string_view flag = transition.flag;
  if (flag.empty()) return true;
  const bool isOpposite = flag.starts_with('!');
  if (isOpposite) flag.remove_prefix(1);
  return flags_.contains(flag) != isOpposite;
}

void Animator::Enter(const std::string& name, float fade) {
  const auto state = states.find(name);
  if (state == states.end()) return;
  current_ = name;
  static const auto rest = std::make_shared<const Clip>();
  const auto& clip = state->second.clip;
  mixer_.Play(clip.empty() ? rest : Clip::Load(clip), {.fade = fade, .speed = state->second.speed});
  onEnter.Raise(current_);
}

}  // namespace Engine
