/*
 * Adds a state to the Animator for each gesture, entered from the start state by the trigger
 * "animate-" + gesture, and a trigger component that reports it. This happens once, in OnCreate,
 * and needs a component that already stands for the start state.
 */
#include "museum/world/characters/animation/Gestures.h"

#include "engine/motion/Animator.h"
#include "museum/world/characters/animation/StateBehaviours.h"

namespace Vantorel::Museum {

using namespace Engine;

void Gestures::OnCreate() {
  constexpr float kFadeIn = 0.22f, kFadeOut = 0.35f, kFadeAway = 0.4f;
  auto& animator = *Self().Get<Animator>();
  const std::string& start = animator.start;
  std::vector<CharacterAnimationStateTrigger*> triggers;
  Self().GetAllInChildren(triggers);
  auto& beginning = **std::ranges::find(triggers, start, &CharacterAnimationStateTrigger::state);
  for (const auto& [gesture, clip] : clips) {
    animator.states[start].transitions.push_back(
        {.to = gesture, .trigger = "animate-" + gesture, .fade = kFadeIn});
    // Both ways lead back to the start: at once when interrupted, or else when the clip ends.
    animator.states[gesture] = {.clip = clip,
                                .transitions = {{.to = start, .trigger = "interrupt", .fade = kFadeAway},
                                                {.to = start, .atEnd = true, .fade = kFadeOut}}};
    beginning.Animation.ValidNextAnimations.push_back(gesture);
    auto& trigger = Self().Add<CharacterAnimationStateTrigger>();
    trigger.state = gesture;
    trigger.Animation = {.AnimationId = gesture, .CanBeInterrupted = true};
  }
}

}  // namespace Vantorel::Museum
